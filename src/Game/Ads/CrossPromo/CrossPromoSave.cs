using System.Globalization;

namespace Kestova.Ads;

/// <summary>The rest periods of the placements, which last over restarts.</summary>
sealed class CrossPromoSave
{
    const string CROSS_PROMO_SAVE_KEY = "CROSS_PROMO_SAVE_KEY";

    /// <summary>An operator who means "never again" may write a number that no date can hold.</summary>
    const float LongestRestHours = 100 * 365 * 24;

    readonly List<Element> placements =
        DataStorage.GetObject<SaveData>(CROSS_PROMO_SAVE_KEY, JsonUtil.SerializerMode.Default, deviceSpecific: true)?.placements ?? [];

    static DateTime Now => Stage.Current.Clock.UtcNow;

    public bool HasCooldown(string placementId) => placements.Exists(element =>
        element.placement_id == placementId && DateTime.TryParse(element.waitingTime, CultureInfo.InvariantCulture, out var end) && end > Now);

    public void AddCooldown(string placementId, float hours)
    {
        placements.RemoveAll(element => element.placement_id == placementId);
        placements.Add(new(placementId, Now.AddHours(Math.Clamp(hours, 0, LongestRestHours)).ToString(CultureInfo.InvariantCulture)));
        DataStorage.SetString(CROSS_PROMO_SAVE_KEY, JsonUtil.Serialize(new SaveData(placements), JsonUtil.SerializerMode.Default), deviceSpecific: true);
        DataStorage.Save(false);
    }

    sealed record SaveData(List<Element>? placements = null);

    /// <param name="waitingTime">The end of the rest, in universal time.</param>
    sealed record Element(string placement_id = "", string waitingTime = "");
}
