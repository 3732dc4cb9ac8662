using Kestova.Game.Values;

namespace Kestova.Game.Shop;

/// <summary>A ring of offer ids, with the saved place at which the next one is looked for and the rest between two of them.</summary>
sealed class SpecialOfferSequence(int index)
{
    readonly string refreshKey = $"SpecialOfferManager.REFRESH{index}", positionKey = $"SpecialOfferManager.LAST_INDEX{index}";
    readonly string[] ids = FlexValues.GetString($"special_offers_sequence_{index + 1}", "").Split(';', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>A rest that ends further ahead than a whole one was set while the clock was ahead, and doesn't count.</summary>
    public bool IsResting => DataStorage.GetDateTime(refreshKey, false, null) - Stage.Current.Clock.Now is { Ticks: > 0 } left
        && left <= Cooldown + TimeSpan.FromDays(1);

    public IEnumerable<string> Upcoming => Indices.Select(next => ids[next]);

    static TimeSpan Cooldown => TimeExtensions.Hours(FlexValues.GetLong("special_offers_cooldown"));

    IEnumerable<int> Indices =>
        Enumerable.Range(DataStorage.GetCount(positionKey, deviceSpecific: false), ids.Length).Select(next => next % ids.Length);

    public bool Lists(string offerId) => ids.Contains(offerId);

    public void ResetCooldown(DateTime start) => DataStorage.SetDateTime(refreshKey, start.After(Cooldown), false);

    public void MovePast(string offerId) =>
        DataStorage.SetInt(positionKey, (Indices.First(next => ids[next] == offerId) + 1) % ids.Length, false);
}
