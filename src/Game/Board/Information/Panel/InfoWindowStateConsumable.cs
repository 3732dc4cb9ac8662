namespace Kestova.Game.Board;

/// <summary>Something to be used up, which a second tap does.</summary>
public sealed class InfoWindowStateConsumable : InfoWindowState
{
    private protected override void Fill(Item item) => TellOfLevel(item);
}
