/*
 * Lists the joined participants of one record and keeps a second copy of the player's row pinned
 * to the bottom edge. The constructor builds the frame once, and Refresh fills the rows from the
 * record, so it has to run again after the record changes. LateUpdate decides which copy of the
 * player's row is seen. Closing and Closed let the owner pay rewards and remove the window at the
 * right moment.
 */
using Kestova.Game.Content;
using Kestova.Game.Teams;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>The thirty places of a leaderboard, while it runs or as its result. The player's row never scrolls out below.</summary>
public sealed class WorkshopLeaderboardInProgressPopup : FramedPopup
{
    const float ListHeight = 1030;

    readonly Node rows = new("Rows", Layout.Top(0)) { new Column { Spacing = 10 }, new Fit(width: false) };
    readonly Node pinned = new("Pinned", Layout.Bottom(WorkshopLeaderboardInProgressParticipantElement.Height));
    readonly Label description = new(Theme.Body);
    readonly Particles confetti = new(Effects.Confetti) { Touchable = false };
    readonly WorkshopLeaderboardSaveData record;
    readonly Node timer;
    readonly bool isResult;
    /// <summary>
    /// Set by the Refresh at the end of the constructor: the sorted list holds one player, whose
    /// state is Normal, so the row is never filtered out.
    /// </summary>
    Node listedPlayer = null!;

    public WorkshopLeaderboardInProgressPopup(WorkshopLeaderboardSaveData record, bool isResult, Action explain)
    {
        (this.record, this.isResult) = (record, isResult);
        var countdown = new Countdown();
        countdown.CountTo(record.EndTime);
        timer = PopupParts.Countdown(countdown);

        var scroll = new ScrollView(rows) { IsHorizontal = false, IsVertical = true };
        // A running leaderboard says continue, a result with rewards for the player's rank offers
        // to claim them, and a result without any borrows a plain button text.
        var button = !isResult ? "ui_continue" : record.GetRewards(record.PlayerRank).Count > 0 ? "ui_chest_button_claim" : "ui_social_popup_error_button";
        // A result gets no close action in its title, only the button at the bottom.
        Frame = PopupFrame.Column(
            MergeLocalization.Localized(record.titleKey),
            isResult ? null : Dismiss,
            BuildHeader(explain),
            new Node("List", Layout.Top(ListHeight))
            {
                new Node("Viewport", Layout.Fill(0, 0, 26, 0)) { new Mask(30), scroll, rows, pinned },
                ScrollBars.Build(scroll, Layout.Right(18, 10)),
            },
            timer,
            PopupParts.Continue(MergeLocalization.Localized(button), Dismiss));
        Frame.Add(new Node("Confetti", Layout.Top(20).Move(0, 60)) { confetti });
        // The variant may have left the configuration while its record lives on; the ribbon then
        // keeps its default look.
        if (WorkshopConfig.FindVariant(record.wsVariant) is { } workshop) Ribbon.Paint(Frame.Find("Ribbon")!, workshop.ToLook().Ribbon);
        Refresh();
    }

    /// <summary>
    /// Closing comes as soon as hiding is accepted, while the rows are still there for rewards to
    /// fly from. Closed comes once the window is hidden, and its owner then destroys it.
    /// </summary>
    public event Action? Closing, Closed;

    /// <summary>Where the player's rewards are seen.</summary>
    public Node PlayerRow => pinned.Active ? pinned : listedPlayer;

    public void Refresh()
    {
        timer.Active = record.state is WorkshopLeaderboardState.Active;
        description.LocalizedText = MergeLocalization.Localized(timer.Active ? "ui_ws_leaderboard_description" : "ui_ws_leaderboard_ended_description");
        rows.Clear();
        pinned.Clear();

        var name = SocialController.GetCachedUserName() ?? MergeLocalization.GetLocalization("ui_ws_leaderboard_you");
        // The index is taken before the filter, so a row shows its place among all participants
        // and agrees with PlayerRank, which counts opponents who haven't joined too. If the second
        // in order hasn't joined, the rows read 1, 3, 4.
        foreach (var (index, participant) in record.GetSortedParticipants(name).Index().Where(static entry => entry.Item.HasJoined))
        {
            var row = BuildRow();
            rows.Add(row);
            if (!participant.isPlayer) continue;

            listedPlayer = row;
            // Built a second time, because the list and the pinned place each need a node of their
            // own.
            pinned.Add(BuildRow());

            Node BuildRow() => WorkshopLeaderboardInProgressParticipantElement.Build(index + 1, participant, record.GetRewards(index + 1));
        }
    }

    public override bool TryHide(Action? hiddenAction)
    {
        // If the base class refuses to hide, Closing must not be raised, or rewards tied to it
        // would be granted while the window stays open.
        if (!base.TryHide(hiddenAction)) return false;

        Closing.Raise();
        return true;
    }

    protected override void Shown()
    {
        if (isResult) confetti.Play();
    }

    protected override void Hidden() => Closed.Raise();

    protected override void LateUpdate()
    {
        // A smaller Y means lower on the screen: the copy shows while the listed row lies below
        // it, and goes once that row is level or higher.
        if (IsShown) pinned.Active = listedPlayer.WorldCenter.Y < pinned.WorldCenter.Y;
    }

    Node BuildHeader(Action explain)
    {
        description.Lines = 0;
        var info = InfoSign.Build(Layout.Fill(10));
        return new("Header", Layout.Top(130))
        {
            new Node("Cup", Layout.At(0, 0.5f, 130, 130).Move(10, 0)) { new Picture("leaderboard") },
            new Node("Text", Layout.Fill(160, 0, 130, 0)) { description },
            new Node("Rules", Layout.At(1, 0.5f, 104, 104).Move(-10, 0))
            {
                new Panel(new() { Top = Color.Clear, Bottom = Color.Clear }), new Button(explain), info,
            },
        };
    }
}
