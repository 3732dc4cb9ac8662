namespace Kestova.Game.Economy;

/// <summary>The tokens that an event's player has earned from orders, side jobs, workshops and the daily challenge.</summary>
public sealed class EventTokenEarnData
{
    public int o;
    public int sj;
    public int ws;
    public int dc;

    /// <summary>Tokens from other sources aren't counted.</summary>
    public void AddCurrency(int amount, CurrencySource source)
    {
        switch (source)
        {
            case CurrencySource.orders: o += amount; break;
            case CurrencySource.sideJobs: sj += amount; break;
            case CurrencySource.workshops: ws += amount; break;
            case CurrencySource.dailyChallenge: dc += amount; break;
            case CurrencySource.unknown: Log.Error(new InfoException($"Unknown activity currency source: {source}")); break;
        }
    }

    public string GetString() => JsonUtil.Serialize(this, JsonUtil.SerializerMode.Default);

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
