using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>A small tag with a cup and the player's place, for badges.</summary>
public sealed class WorkshopLeaderboardPlacementView : Component
{
    readonly Label label = new(Theme.Caption) { Touchable = false };

    public WorkshopLeaderboardPlacementView(Layout layout)
    {
        _ = new Node("Place", layout)
        {
            new Panel(Surfaces.Other with { Roundness = 0.5f, EdgeHeight = 4, Shadow = 4, Gloss = 0 }) { Touchable = false },
            new Node("Text", Layout.Fill(6, -2, 6, 2)) { label },
            this,
        };
        Node.Active = false;
    }

    /// <summary>The place stays a secret until the player has opened the list.</summary>
    public void Show(WorkshopLeaderboardSaveData record) => (Node.Active, label.Text) = (record.popupWasOpened, $"🏆{record.PlayerRank}");
}
