using System.Globalization;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Shop;

/// <summary>Keeps a section whose goods are drawn anew each day, at a time on the player's own clock.</summary>
public sealed class ShopSectionManager
{
    readonly Func<List<ShopGameProductData>> setupSection;
    readonly Func<float> getMultiplier;
    readonly string configRefreshKey, sectionSaveKey;
    DateTime? date;
    Tween? refreshTween;

    /// <param name="setupSection">Draws the goods of a day.</param>
    /// <param name="configRefreshKey">The remote value with the time of day.</param>
    public ShopSectionManager(Func<List<ShopGameProductData>> setupSection, string configRefreshKey, string sectionSaveKey, Func<float> getMultiplier)
    {
        (this.setupSection, this.configRefreshKey, this.sectionSaveKey, this.getMultiplier) = (setupSection, configRefreshKey, sectionSaveKey, getMultiplier);
        var stored = ProfileStorage.GetShopSection<Stored>(sectionSaveKey);
        date = Parse(stored?.timeInvariant);
        data = [.. (stored?.save ?? []).Select(ShopGameProductData.FromSave)];
        UpdateMultiplier();
    }

    /// <summary>Raised every second with the time until the next goods.</summary>
    public event Action<TimeSpan>? TimeUpdate;

    /// <summary>Raised when the goods, their stock or their prices may have changed.</summary>
    public event Action? updateState;

    public IReadOnlyList<ShopGameProductData> data { get; private set; }

    public TimeSpan TimeLeft => date - Now ?? default;

    static DateTime Now => Stage.Current.Clock.Now;

    /// <summary>Draws new goods if that is due, and counts down to the next ones.</summary>
    public void RefreshShop()
    {
        var isDue = TimeLeft <= TimeSpan.Zero;
        date = FindNextRefresh();
        if (isDue)
        {
            data = setupSection();
            CTAController.MarkReminder(CTAType.ShopButton);
        }

        Save();
        UpdateMultiplier();
        refreshTween ??= Motions.Every(1, Tick);
        TimeUpdate.Raise(TimeLeft);
        updateState.Raise();
    }

    /// <summary>A deal that was replaced while its video ran takes nothing from the new ones.</summary>
    public void BuyItem(ShopGameProductData item)
    {
        item.Buy();
        Save();
        item.AnnouncePurchase(updateState);
    }

    public void Stop() => refreshTween?.Stop();

    static DateTime? Parse(string? text) => DateTime.TryParse(text, CultureInfo.InvariantCulture, out var time) ? time : null;

    /// <summary>More than a day is left only after the clock was set back.</summary>
    void Tick()
    {
        if (TimeLeft <= TimeSpan.Zero || TimeLeft > TimeSpan.FromDays(1)) RefreshShop();
        else TimeUpdate.Raise(TimeLeft);
    }

    /// <summary>Without any readable time the goods change at midnight.</summary>
    DateTime FindNextRefresh()
    {
        var time = Parse(FlexValues.GetString(configRefreshKey, ""));
        if (time is null) Log.Error($"Wrong time format for {configRefreshKey}");
        time ??= Parse(FlexValues.GetString(configRefreshKey, "", forceDefault: true));
        var today = Now.Date + (time?.TimeOfDay ?? default);
        return today > Now ? today : today.AddDays(1);
    }

    void UpdateMultiplier()
    {
        var multiplier = getMultiplier();
        foreach (var deal in data) deal.paymentType = deal.paymentType with { multiplier = multiplier };
    }

    void Save()
    {
        var stored = new Stored(date?.ToString(CultureInfo.InvariantCulture) ?? "", [.. data.Select(static deal => deal.ToSave())]);
        ProfileStorage.SetShopSection(sectionSaveKey, JsonUtil.Serialize(stored, JsonUtil.SerializerMode.Default));
    }

    sealed record Stored(string? timeInvariant, List<ShopGameProductSave>? save);
}
