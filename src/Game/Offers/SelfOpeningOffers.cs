using Kestova.Game.Tutorials;
using Kestova.Game.Values;

namespace Kestova.Game.Offers;

/// <summary>
/// Keeps offers of all kinds from pestering the player. One that the player has asked for, by a badge or a shortage, isn't counted.
/// </summary>
public static class SelfOpeningOffers
{
    const string LimitKey = "offers_self_opening_per_start", LevelKey = "offers_self_opening_level_from";

    static int opened;

    /// <summary>Whether an offer may open unasked now: not too early or too often, and never during a drag or a tutorial.</summary>
    public static bool MayOpen =>
        opened < FlexValues.GetLong(LimitKey) && ProfileStorage.numLevels >= FlexValues.GetLong(LevelKey)
        && !Stage.Current.Pointer.IsDown && !FTUEManager.hasActiveFtue;

    public static void CountOpened() => opened++;

    public static void ResetAll() => opened = 0;
}
