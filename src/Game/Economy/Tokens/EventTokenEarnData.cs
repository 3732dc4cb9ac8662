namespace Kestova.Game.Economy;

public static class EventTokenEarnData
{
    /// <summary>Where tokens come from.</summary>
    public enum CurrencySource
    {
        unknown,
        untracked,
        orders,
        sideJobs,
        workshops,
        dailyChallenge,
        activity,
        album,
        letters,
        luckyWheel,
        mergeTreasures,
        towerOfFortune,
    }
}
