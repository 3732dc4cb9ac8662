using System.Text.Json.Serialization;
using Kestova.Game.Economy;

namespace Kestova.Purchasing;

/// <summary>A bundle that is sold under a store id.</summary>
public interface ILot
{
    string lotId { get; }

    /// <summary>The store id.</summary>
    string iapId { get; }

    bool isValidProduct { get; }

    IReadOnlyCollection<LotUnit> GetUnits();

    void OnPurchased();
}

/// <summary>A lot as remote values describe it.</summary>
public class Lot : ILot
{
    public string id = "";
    public string iap = "";
    public LotUnitData[]? items;

    List<LotUnit>? lotUnits;

    public Lot() { }

    public Lot(string id, string iap, LotUnitData[]? items) => (this.id, this.iap, this.items) = (id, iap, items);

    [JsonIgnore] public virtual string lotId => id;
    [JsonIgnore] public virtual string iapId => iap;
    [JsonIgnore] public virtual bool isValidProduct => !string.IsNullOrEmpty(id) && !string.IsNullOrEmpty(iap) && items is not null;

    /// <summary>An item of an unknown kind is logged once and left out.</summary>
    public virtual IReadOnlyCollection<LotUnit> GetUnits() =>
        items is null or [] ? [] : lotUnits ??= [.. items.Select(Create).OfType<LotUnit>()];

    public virtual void OnPurchased()
    {
    }

    public override string ToString() => $"{id} ({iap})";

    static LotUnit? Create(LotUnitData item)
    {
        var unit = item.CreateLotUnit();
        if (unit is null) Log.Error($"Could not create lot unit for id {item.id}");
        return unit;
    }
}

/// <summary>One line of a lot as data.</summary>
public sealed class LotUnitData : ICheckedRecord
{
    public string id = "";
    public int value;
    public int? max;

    public LotUnitData() { }

    public LotUnitData(string id, int value, int? max = null) => (this.id, this.value, this.max) = (id, value, max);

    public string? FindFault() => Amounts.FindFault(value, id) ?? Amounts.FindFault(max ?? 0, id);

    public LotUnit? CreateLotUnit() => LotUnitFactory.Create(id, value, max);
}
