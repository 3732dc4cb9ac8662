namespace Kestova.Game.Board;

/// <summary>A consumable item, which a second tap uses.</summary>
public sealed class InfoWindowStateConsumable : InfoWindowState
{
    private protected override void Fill(Item item) => SetLevelTexts(item);
}
