/*
 * Stacks three fixed steps, each a picture beside its text, between a title and a button; the
 * title's close action and the button both call Dismiss. Nothing is recorded here:
 * WorkshopLeaderboardWindows marks the explanation as seen when it opens it.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>Explains a leaderboard in three pictures.</summary>
public sealed class WorkshopLeaderboardFTUEPopup : FramedPopup
{
    public WorkshopLeaderboardFTUEPopup() => Frame = PopupFrame.Column(
        MergeLocalization.Localized("ui_ws_leaderboard_rules_title"),
        Dismiss,
        Step("wx3", "ui_ws_leaderboard_rules_1"),
        Step("leaderboard", "ui_ws_leaderboard_rules_2"),
        Step("leaderboard chest 1", "ui_ws_leaderboard_rules_3"),
        PopupParts.Continue(MergeLocalization.Localized("ui_continue"), Dismiss));

    /// <summary>
    /// The text's left inset of 236 clears the picture, 180 wide and shifted by 26.
    /// </summary>
    static Node Step(string picture, string key) => new("Step", Layout.Top(230, 10))
    {
        new ReadingOrder(),
        new Panel(Surfaces.LightCell),
        new Node("Picture", Layout.At(0, 0.5f, 180, 180).Move(26, 0)) { new Picture(picture) },
        new Node("Text", Layout.Fill(236, 16, 24, 16)) { new Label(Theme.Body, MergeLocalization.Localized(key)) { Lines = 0, Align = new(0, 0.5f) } },
    };
}
