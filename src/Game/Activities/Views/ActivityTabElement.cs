/*
 * Builds one row of the jobs list completely in its constructor, from an activity, its look and
 * its rewards. The shared card comes first, then either an announcement for a teaser or rewards
 * with a button. The row doesn't follow later changes: ActivityView asks whether it still shows a
 * record, keeps it if so, and otherwise creates another. Clicks go out through an event that
 * carries the activity, and only the countdown text changes by itself.
 */
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>A row of the jobs tab for one state of an appearance: a card with rewards and a button, or a lower teaser.</summary>
public class ActivityTabElement : Component
{
    /// <summary>
    /// Left is the column of the medallion; title and description share the remaining 1120 - 370 -
    /// 40 = 710.
    /// </summary>
    const float Width = 1120, CardHeight = 540, TeaserHeight = 380, Left = 370, Right = 40;

    const int MaxRewards = 6;

    /// <summary>
    /// Serves both the fade-in and the tutorial lock, so both reach the whole row.
    /// </summary>
    readonly Group group = new();

    public ActivityTabElement(Activity activity, ActivityLook look, List<ItemPack> rewards)
    {
        this.activity = activity;
        var size = activity.IsTeaser ? 230 : 280;
        var title = new Label(Theme.OnColor(Theme.Heading.Size, look.Ribbon), MergeLocalization.Localized(look.Title)) { Touchable = false };
        // Results without rewards mean that nothing was earned in time: the text, the button's
        // words and the missing timer all follow from this.
        var isMissed = activity.status is Activity.Status.ResultsReady && rewards.Count == 0;
        var description = new Label(Theme.Body, MergeLocalization.Localized(isMissed ? "ui_jobs_results_time_up" : look.Description))
        {
            Lines = 0,
            Align = new(0, 0.5f),
            Touchable = false,
        };
        // The node needs no variable, because adding this component to it makes it the component's
        // Node. AddAnnouncement and AddOffer add to that Node, so they must come afterwards.
        _ = new Node(activity.UniqueId, Layout.Size(Width, activity.IsTeaser ? TeaserHeight : CardHeight))
        {
            group,
            new ReadingOrder(),
            new Node("Card", Layout.Fill(0, 44, 0, 0)) { new Panel(activity.status is Activity.Status.ResultsReady ? Surfaces.ReadyCard : Surfaces.Card) },
            look.BuildMedallion(Layout.At(0, 1, size, size).Move((Left - size) / 2 - 6, -92)),
            new Node("Title", Layout.At(1, 1, Width - Left - Right, 104).Move(-Right, 0))
            {
                new Panel(look.Ribbon),
                new Node("Text", Layout.Fill(26, 0, 26, look.Ribbon.EdgeHeight)) { title },
            },
            new Node("Description", Layout.At(1, 1, Width - Left - Right, 140).Move(-Right, -116)) { description },
            this,
        };

        if (activity.IsTeaser) AddAnnouncement();
        else AddOffer(rewards, isMissed);
    }

    public event Action<Activity>? Clicked;

    public Activity activity { get; }

    /// <summary>Its button; a teaser has none.</summary>
    public Node? FTUEPointer { get; private set; }

    /// <summary>Whether it already shows that record as it is.</summary>
    public bool Shows(Activity other) =>
        (other.instanceID, other.status, other.UniqueId) == (activity.instanceID, activity.status, activity.UniqueId);

    public void SetFtueLock(bool locked) => group.Interactable = !locked;

    /// <summary>
    /// Plays for new rows only, since the list reuses those that still match.
    /// </summary>
    protected override void Created()
    {
        (Node.Scale, group.Opacity) = (new(0.5f), 0);
        Node.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
        group.FadeTo(1, 0.2f);
    }

    void AddOffer(List<ItemPack> rewards, bool isMissed)
    {
        // Up to five rewards get wide cells: 5 * 84 + 4 gaps = 424 fits the tray of 440. Six would
        // need 509, so they shrink to 72 and take 437. Beyond six, the rest are left out.
        var (size, left) = rewards.Count < MaxRewards ? (Layout.Size(84, 126), Left - 10) : (Layout.Size(72, 112), Left - 34);
        var tray = new Node("Rewards", Layout.At(0, 0, 440, 170).Move(left, 60)) { new Row { Spacing = 1, Align = new(0, 0.5f) } };
        Node.Add(QuestsRewardElement.Fill(tray, rewards.Take(MaxRewards), size));
        if (!isMissed) Node.Add(Timer("ui_jobs_tab_job_duration_left", Layout.At(0, 0, Left - 70, 76).Move(30, 50)));

        // The last case serves finished activities, where the words depend on whether there is
        // anything to collect.
        var (words, surface) = activity.status switch
        {
            Activity.Status.NotStarted => ("ui_jobs_button_start", Surfaces.Go),
            Activity.Status.InProgress => ("ui_continue", Surfaces.Other),
            _ => (isMissed ? "ui_social_popup_error_button" : "ui_jobs_main_menu_badge_claim", Surfaces.Go),
        };
        var layout = Layout.At(1, 0, 290, 130).Move(-Right, 76);
        // The event is read at the click, so the list can subscribe after construction.
        Node.Add(FTUEPointer = Buttons.Text(MergeLocalization.Localized(words), surface, layout, () => Clicked.Raise(activity), ButtonRole.Continue));
    }

    void AddAnnouncement()
    {
        var layout = Layout.At(1, 0, Width - Left - Right, 76).Move(-Right, 38);
        if (activity.status is Activity.Status.StartsSoon)
        {
            Node.Add(Timer("ui_activity_start_timer", layout));
            return;
        }

        // Teasers that don't start soon wait for a level, which the text names.
        var locked = Pill(new(Theme.Small, MergeLocalization.Localized("ui_jobs_tab_locked_description", activity.LevelFrom)), layout);
        locked.Add(new Node("Lock", Layout.At(0, 0.5f, 70, 70).Move(10, 4)) { new Picture("lock") { Touchable = false } });
        Node.Add(locked);
    }

    Node Timer(string key, Layout layout)
    {
        var label = new Label(Theme.Small);
        var pill = Pill(label, layout);
        // Decided once, when the row is built; without a deadline the pill stays hidden. The timer
        // itself asks for the deadline again at each update.
        pill.Active = activity.NextDeadline < DateTime.MaxValue;
        pill.Add(new ActivityTimer(() => activity.NextDeadline, text => label.Text = text, key));
        return pill;
    }

    static Node Pill(Label label, Layout layout) => new("Note", layout)
    {
        new Panel(Surfaces.DarkCell with { Corner = 0, Roundness = 0.5f }),
        new Node("Text", Layout.Fill(14, 4, 14, 4)) { label },
    };
}
