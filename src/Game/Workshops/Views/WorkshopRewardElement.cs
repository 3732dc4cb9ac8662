/*
 * Builds the row of a single level from plain values, keeping no state and reading no save data.
 * The flags earned and claimed, together with the presence of a claim action, decide the colours
 * and what stands at the row's end. A row doesn't change afterwards, so the list builds new ones
 * to show a new state.
 */
using Kestova.Game.Activities;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>The row of one level of a workshop: its number, its rewards, and what has become of them.</summary>
static class WorkshopRewardElement
{
    /// <summary>
    /// WorkshopLevelList also works out its scroll position from this height, so the row's real
    /// height must stay equal to it.
    /// </summary>
    public const float Height = 170;
    public const int MaxRewards = 2;

    /// <summary>
    /// Shared by the note and the claim button, so that both take the same place.
    /// </summary>
    static Layout End => Layout.At(1, 0.5f, 270, 104).Move(-26, 4);

    /// <param name="claim">Null for a row without a button.</param>
    public static Node Build(int level, int target, List<ItemPack> rewards, bool earned, bool claimed, Action? claim)
    {
        // Too many rewards are only logged. The row is still built, with the first two in the
        // tray.
        if (rewards.Count > MaxRewards) Log.Error(new InfoException("Found more than 2 unique items in workshop reward per level!"));

        var medal = (earned ? Surfaces.Paid : Surfaces.Idle) with { Roundness = 0.5f, Shadow = 0 };
        var tray = new Node("Rewards", Layout.At(0, 0.5f, 360, Height).Move(160, 2)) { new Row { Spacing = 20 } };
        // Half opacity on the tray dims the rewards that have been taken, while the number and the
        // note stay clear.
        if (claimed) tray.Add(new Group { Opacity = 0.5f });
        // The end of the row is picked in a fixed order: claimed shows a check, not yet earned
        // shows the target, earned without an action shows the chest, and only an earned,
        // unclaimed level with an action gets the button. Claimed is tested first because such a
        // level normally counts as earned too.
        return new($"Level {level}", Layout.Top(Height))
        {
            new ReadingOrder(),
            new Panel((earned && !claimed ? Surfaces.ReadyCard : Surfaces.Card) with { Shadow = 0 }),
            new Node("Number", Layout.At(0, 0.5f, 104, 110).Move(30, 4))
            {
                new Panel(medal),
                new Node("Text", Layout.Fill(10, 2, 10, 12)) { new Label(Theme.OnColor(Theme.Heading.Size, medal), $"{level}") },
            },
            QuestsRewardElement.Fill(tray, rewards.Take(MaxRewards), Layout.Size(150, 140)),
            claimed ? Note("check", new(Theme.SmallGood, MergeLocalization.Localized("ui_ws_collected")))
            : !earned ? Note("wx3", new(Theme.Number, $"{target}"))
            : claim is null ? Note("workshop chest", new(Theme.SmallGood, MergeLocalization.Localized("ui_ws_earned")))
            : Buttons.Text(MergeLocalization.Localized("ui_chest_button_claim"), Surfaces.Go, End, claim),
        };
    }

    static Node Note(string picture, Label label)
    {
        // Aligned left so that the text begins right beside the sign: 72 for the picture and a gap
        // of 10 make the inset of 82 below.
        label.Align = new(0, 0.5f);
        return new("Note", End)
        {
            new Node("Sign", Layout.At(0, 0.5f, 72, 72)) { new Picture(picture) },
            new Node("Text", Layout.Fill(82, 0, 0, 0)) { label },
        };
    }
}
