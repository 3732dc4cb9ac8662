/*
 * Turns the remote config into slot nodes for the energy popup: ids are resolved to bundles,
 * filtered by style, drawn by UIFomoSlot and followed by one web-shop switch. The slots belong to
 * no trigger group, so they are built without an impression and show no stock.
 */
using Kestova.Game.Values;
using Kestova.Purchasing;

namespace Kestova.Game.Shop;

/// <summary>The energy for money that the energy popup offers below its own packs.</summary>
public static class OutOfEnergyOffers
{
    public const string Key = "out_of_energy_offers_config";

    /// <returns>The slots and the web-shop switch, or nothing.</returns>
    public static List<Node> BuildRows(Action bought)
    {
        var config = FlexValues.GetObject<OutOfEnergyOffersConfig>(Key);
        if (config is null) DebugEx.LogWarning(LogModule.Configs, $"Config \"{Key}\" is null.");
        // An empty list also results while the purchaser isn't initialized or the player is below
        // level_from.
        if (config is null || !Purchaser.initialized || ProfileStorage.numLevels < config.level_from) return [];

        // Stops at the first unknown id: with "a", "missing", "b", only "a" is kept and "b" is
        // never looked up.
        var found = (config.energy_popup_slots ?? []).Select(id => Find(id, config)).TakeWhile(static slot => slot is not null);
        // A slot of the wrong style, by contrast, is skipped and the later ones stay.
        FomoSlot[] slots = [.. found.OfType<FomoSlot>().Where(Fits)];
        List<Node> rows = [.. slots.Select(BuildSlot).OfType<Node>()];
        // Without a drawn slot there is no switch either, so the result is empty.
        if (rows.Count > 0) rows.Add(AppchargeSwitchView.Build([.. slots.Select(static slot => slot.product?.storeProductId).OfType<string>()]));
        return rows;

        Node? BuildSlot(FomoSlot slot) => UIFomoSlot.Build(slot, null, ended => slot.Purchase(FomoSlot.NoGroup, slot.id, ended, null, bought));
    }

    static FomoSlot? Find(string id, OutOfEnergyOffersConfig config)
    {
        if (config.energy_bundles?.FirstOrDefault(bundle => bundle.slot_id == id) is { } found) return new(found);
        DebugEx.LogError(LogModule.Configs, $"Can't find slot with ID: {id}");
        return null;
    }

    static bool Fits(FomoSlot slot)
    {
        if (slot.styleType is FomoSlot.Style.slot_p1_out_of_energy_0 or FomoSlot.Style.slot_p1_out_of_energy_1) return true;
        DebugEx.LogError(LogModule.Configs, "Trying to instantiate non-energy FOMO slot in energy popup!");
        return false;
    }
}

public sealed record OutOfEnergyOffersConfig(string[]? energy_popup_slots = null, FomoSlot.Config[]? energy_bundles = null, int level_from = 0);
