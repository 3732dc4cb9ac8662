namespace Kestova.Game.Skins;

/// <summary>The seasonal looks, by the names and numbers that remote values use.</summary>
public enum SkinID
{
    None,
    Halloween,
    Thanksgiving,
    Christmas,
    Valentine,
    Shamrock,
    Easter,
}

/// <summary>The places that can wear a skin.</summary>
public enum SkinLocation
{
    None,
    MergeTreasures,
    DailyChallenge,
    LuckyWheel,
    WidgetZone,
}
