using System.Text.Json.Serialization;
using Kestova.Purchasing;

namespace Kestova.Game.Offers;

/// <summary>The numbers are stored with debts.</summary>
public enum PricingType
{
    Unknown,
    Iap,
    Free,
    Resources,
    Ads,
}

/// <summary>One thing that an offer sells, with its price, its limit and its lock. Slots with the same id share a purchase counter.</summary>
public sealed class Slot : Lot
{
    public const string FreePrice = "free", AnySlot = "any";
    public const int Unlimited = -1;
    const string CountersKey = "SlotPurchaseCounterData.data";

    /// <summary>The store id whose price is shown as the one before the discount.</summary>
    public string? discountedIap;

    public int limit = Unlimited;

    /// <summary>Resources to pay, or one rewarded video.</summary>
    public LotUnitData[]? altPrice;

    /// <summary>The id of the slot that must be bought first, or <see cref="AnySlot"/>.</summary>
    public string? lockedBy;

    /// <summary>In percent.</summary>
    public int? discount;

    static Dictionary<string, int>? counters;
    LotUnit[]? altPriceUnits;

    /// <summary>Unknown until <see cref="Check"/> has accepted the slot.</summary>
    [JsonIgnore] public PricingType pricingType { get; private set; }

    [JsonIgnore] public override bool isValidProduct => pricingType is PricingType.Iap;
    [JsonIgnore] public bool hasLockCondition => !string.IsNullOrEmpty(lockedBy);
    [JsonIgnore] public bool hasVisibleDiscount => discount > 0;
    [JsonIgnore] public bool isWithinPurchaseLimit => limit == Unlimited || purchaseCounter < limit;

    [JsonIgnore]
    public int purchaseCounter
    {
        get => Counters.GetValueOrDefault(id);
        private set
        {
            if (value == purchaseCounter) return;
            Counters[id] = value;
            DataStorage.SetString(CountersKey, JsonUtil.Serialize(Counters, JsonUtil.SerializerMode.Default), deviceSpecific: false);
        }
    }

    static Dictionary<string, int> Counters => counters ??=
        DataStorage.GetObject<Dictionary<string, int>>(CountersKey, JsonUtil.SerializerMode.Default, deviceSpecific: false) ?? [];

    public static void ResetAll() => counters = null;

    /// <summary>A slot without id or price that gives what both give.</summary>
    public static Slot operator +(Slot one, Slot other) => new()
    {
        items = Merge(one.items, other.items),
        altPrice = Merge(one.altPrice, other.altPrice) is [_, ..] price ? price : null,
    };

    /// <summary>Finds the pricing type. False for a slot without id or goods, or without exactly one kind of price.</summary>
    public bool Check()
    {
        if (string.IsNullOrEmpty(id) || items is null or []) return false;
        pricingType = (iap, GetAltPrice()) switch
        {
            (null or "", []) => PricingType.Unknown,
            (null or "", [LotUnitRewardedVideo]) => PricingType.Ads,
            (null or "", _) => PricingType.Resources,
            (FreePrice, []) => PricingType.Free,
            (_, []) => PricingType.Iap,
            _ => PricingType.Unknown,
        };
        return pricingType is not PricingType.Unknown;
    }

    /// <summary>A unit of an unknown kind is logged once and left out.</summary>
    public IReadOnlyList<LotUnit> GetAltPrice() => altPriceUnits ??= [.. new Lot(id, "", altPrice).GetUnits()];

    public bool CouldBeUnlockedWithSlot(Slot other) => hasLockCondition && other != this && (lockedBy == other.id || lockedBy == AnySlot);

    /// <summary>Whether both give the same, in whatever order.</summary>
    public bool CompareItems(Slot other) => Sorted(items).SequenceEqual(Sorted(other.items));

    public override void OnPurchased() => purchaseCounter++;

    public void ResetPurchaseCounter() => purchaseCounter = 0;

    /// <summary>The same slot with other goods.</summary>
    public Slot With(LotUnitData[] goods) =>
        new() { id = id, iap = iap, items = goods, limit = limit, altPrice = altPrice, lockedBy = lockedBy, discount = discount };

    static LotUnitData[] Merge(LotUnitData[]? one, LotUnitData[]? other) =>
    [
        .. (one ?? []).Concat(other ?? []).GroupBy(static item => item.id)
            .Select(static same => same.Aggregate(static (sum, item) => new(sum.id, sum.value + item.value, sum.max + item.max))),
    ];

    static IEnumerable<(string, int, int?)> Sorted(LotUnitData[]? units) =>
        (units ?? []).OrderBy(static unit => unit.id, StringComparer.Ordinal).Select(static unit => (unit.id, unit.value, unit.max));
}
