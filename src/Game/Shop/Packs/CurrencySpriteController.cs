using Kestova.Game.Values;

namespace Kestova.Game.Shop;

/// <summary>The sets of pictures for the packs of currency, among which a remote value chooses.</summary>
public sealed class CurrencySpriteController
{
    public const int BADGE_SECOND_INDEX = 2;
    const int DEFAULT_VALUE = 1, BADGES_COUNT = 2;

    /// <summary>Each set names one picture for each card, in their order.</summary>
    public List<string[]> gems = [], coins = [];

    public string[] energy = [];

    CurrencySpriteData cSData = new();

    public event Action? onConfigWasUpdated;

    public void Init()
    {
        FlexValues.onUpdated += ParseConfig;
        ParseConfig();
    }

    public string[] GetGemsSprites() => gems[cSData.image_gems - 1];

    public string[] GetCoinsSprites() => coins[cSData.image_coins - 1];

    public string[] GetEnergySprites() => energy;

    /// <summary>The style of the mark on the best offer, from 1.</summary>
    public int GetBadgeNumber() => cSData.image_badge;

    static int Validate(int index, int count, string name)
    {
        if (index >= 1 && index <= count) return index;
        Log.Error(new InfoException($"{name} index is invalid: {index}"));
        return DEFAULT_VALUE;
    }

    void ParseConfig()
    {
        var read = FlexValues.GetObject<CurrencySpriteData>("iap_images") ?? new();
        cSData = new(
            Validate(read.image_gems, gems.Count, "image_gems"),
            Validate(read.image_coins, coins.Count, "image_coins"),
            Validate(read.image_badge, BADGES_COUNT, "badgesCount"));
        onConfigWasUpdated.Raise();
    }

    sealed record CurrencySpriteData(int image_gems = DEFAULT_VALUE, int image_coins = DEFAULT_VALUE, int image_badge = DEFAULT_VALUE);
}
