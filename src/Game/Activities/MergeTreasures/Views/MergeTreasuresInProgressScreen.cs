/*
 * Builds a popup for one task out of key art, a progress bar, the ways to earn tickets, a
 * countdown and a main button. The constructor decides once, from the task's state, between
 * playing and claiming. Each way of closing ends in Hidden, which raises onHide with isConfirmed,
 * so the listener can tell the main button from a plain dismissal. The task is not refreshed while
 * the popup is open.
 */
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>The hunt's grand prize, its current task and how to earn tickets. Once the prize is won, claiming is the only way out.</summary>
public sealed class MergeTreasuresInProgressScreen : FramedPopup
{
    static readonly PanelStyle ribbon = Surfaces.Ribbon with { Top = "#5FD6C8", Bottom = "#1E9E9A", Edge = "#10676B" };
    static readonly PanelStyle river = Surfaces.LightCell with { Top = "#BFF0F4", Bottom = "#5CC4D6", Corner = 44 };

    static readonly (string Picture, string Key)[] rules =
    [
        ("✨", "ui_mt_popup_rules_description_merge"),
        ("⏳", "ui_mt_popup_rules_description_speed_up"),
        ("🫧", "ui_mt_popup_rules_description_bubble"),
        ("shop tab", "ui_mt_popup_rules_description_shop"),
    ];

    readonly MTTaskViewData task;
    readonly RandomChestView grandPrize = new() { TellsBelow = true };
    readonly bool showTooltip;
    /// <summary>
    /// Turns true only in Confirm; it both lifts the block on hiding a won prize and becomes the
    /// argument of onHide.
    /// </summary>
    bool isConfirmed;

    /// <param name="showTooltip">Whether it tells unasked what the grand prize holds.</param>
    public MergeTreasuresInProgressScreen(MTTaskViewData task, bool showTooltip)
    {
        (this.task, this.showTooltip) = (task, showTooltip);
        var isWon = task.inGrandPrizeState;
        var bar = new MergeTreasuresProgressBar(MergeTreasuresProgressBar.MTPlace.Popup);
        // Puts the current score in at once, without an animation.
        bar.SetTaskData(task, task.CurrentScore);
        // A won prize gets null in place of Dismiss and a heading in place of the countdown, which
        // would also dismiss the popup. That leaves Confirm as the action that can close it.
        Frame = PopupFrame.Column(
            MergeLocalization.Localized("ui_mt_popup_header"),
            isWon ? null : Dismiss,
            BuildKeyArt(),
            PopupParts.Text(WithTicket("ui_mt_popup_description")),
            new Node("Progress", Layout.Top(140, 20)) { bar },
            BuildRules(),
            isWon || task.IsOver ? PopupParts.Heading(MergeLocalization.Localized("ui_mt_popup_timer_expired")) : BuildCountdown(),
            PopupParts.Continue(MergeLocalization.Localized(isWon ? "ui_mt_popup_button_claim" : "ui_mt_popup_button_play"), Confirm));
        // The ribbon is looked up by name, so it can be painted only after the frame is built, and
        // the name must match.
        Ribbon.Paint(Frame.Find("Ribbon")!, ribbon);
    }

    /// <summary>Raised when it is gone, with whether its main button has closed it.</summary>
    public event Action<bool>? onHide;

    /// <summary>
    /// With a won prize, hiding is refused until Confirm has set the flag; otherwise the base class
    /// alone decides.
    /// </summary>
    protected override bool IsHideBlocked => base.IsHideBlocked || (task.inGrandPrizeState && !isConfirmed);

    protected override void Shown()
    {
        // A won prize is about to be claimed, so its contents aren't explained, even if the
        // tooltip was asked for.
        if (showTooltip && !task.inGrandPrizeState) grandPrize.ShowTooltip();
    }

    protected override void Hidden() => onHide.Raise(isConfirmed);

    static LocalizedText WithTicket(string key) => MergeLocalization.Localized(key, MTResourcesConfig.GetSkinTicketName());

    static Node BuildRules()
    {
        // Starts with no height and lets Fit set it from the cells: four rules make two rows of
        // 104 with a gap of 12, so 220.
        var grid = new Node("Ways", Layout.Top(0)) { new Grid(2, new(410, 104)) { Spacing = 12 }, new Fit(width: false) };
        foreach (var (picture, key) in rules)
        {
            var text = new Label(Theme.Small, MergeLocalization.Localized(key)) { Lines = 2, Align = new(0, 0.5f), Touchable = false };
            grid.Add(new Node("Way")
            {
                new ReadingOrder(),
                new Node("Picture", Layout.At(0, 0.5f, 88, 88).Move(8, 0)) { new Picture(picture) { Touchable = false } },
                new Node("Text", Layout.Fill(110, 0, 0, 0)) { text },
            });
        }

        return new("Rules", Layout.Top(0, 10))
        {
            new Panel(Surfaces.LightCell) { Touchable = false },
            new Column { Spacing = 10, Padding = new(14, 22) },
            new Fit(width: false),
            PopupParts.Text(new Label(Theme.Number, WithTicket("ui_mt_popup_rules_header"))),
            grid,
        };
    }

    Node BuildKeyArt()
    {
        // Without a chest config the view is still placed, but is never set up.
        if (task.grandPrizeConfig is { } chest) grandPrize.Setup(chest, 1, amountEnabled: false);
        // The index of the current task equals the number of tasks before it: index 2 of 10 shows
        // 2 and 10. A won prize shows the total for both, as no task is left.
        var done = task.inGrandPrizeState ? task.TasksTotalAmount : task.TaskIdx;
        var counter = new Label(Theme.Number, MergeLocalization.Localized("ui_mt_popup_milestone_counter", done, task.TasksTotalAmount));
        var caption = new Label(Theme.OnColor(Theme.Heading.Size, ribbon), MergeLocalization.Localized("ui_mt_popup_grand_prize"));
        return new("Key art", Layout.Top(440, 10))
        {
            new Panel(river) { Touchable = false },
            new Node("Scenery", Layout.Fill(4))
            {
                new Mask(river.Corner),
                Sunburst.Build(Layout.Size(900, 900), 40, 0.7f),
                new Node("Island", Layout.At(1, 0, 250, 250).Move(-6, 6)) { new Picture("🏝️") { Touchable = false } },
                new Node("Map", Layout.At(0, 0, 210, 210).Move(26, 20)) { new Picture("merge treasures") { Touchable = false } },
            },
            new Node("Caption", Layout.Top(76, 40).Move(0, -12)) { caption },
            new Node("Grand prize", Layout.Size(280, 280).Move(0, -4)) { grandPrize },
            new Node("Tasks", Layout.At(0.5f, 0, 220, 80).Move(0, -16)) { new Panel(Surfaces.Pill), new Node("Text", Layout.Fill(12, 2, 12, 10)) { counter } },
        };
    }

    Node BuildCountdown()
    {
        // Dismiss leaves isConfirmed false, so a countdown that closes the popup isn't reported as
        // a press of the button.
        var countdown = new Countdown(Dismiss);
        countdown.CountTo(task.InProgressTime);
        return PopupParts.Countdown(countdown);
    }

    void Confirm()
    {
        // Checked before the flag is set, so a press during an animation can't turn a dismissal
        // that is under way into a confirmation.
        if (AnimationInProgress) return;
        // Must come before TryHide, since IsHideBlocked reads it.
        isConfirmed = true;
        TryHide();
    }
}
