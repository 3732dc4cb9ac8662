/*
 * Opens live offers in a running game, one for each style, with a few in a later state. Setup
 * loads the example's remote values and, for a single offer, replaces a trigger group with one
 * that names only that offer. Show then closes what the game opened by itself, triggers the offer
 * by its identifier and runs any further steps. Feature gives those steps access to the open
 * popup.
 */
using System.Text.Json.Nodes;
using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Offers;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Gallery;

/// <summary>Every style of the live offers, from the example that switches everything on.</summary>
static class OffersScene
{
    public static Exhibit[] Exhibits =>
    [
        Show("Offer welcome", "welcome_offer"),
        Show("Offer big art", "starter_pack"),
        Show("Offer two rows", "river_treasure"),
        Show("Offer generated", "painted_offer"),
        Show("Offer double", "bakery_pair"),
        Show("Offer double with buy-all", "garden_pair"),
        Show("Offer triple", "weekend_market"),
        Show("Offer free locked", "one_and_two"),
        Show("Offer no ads", "no_ads_offer"),
        Show("Offer offerwall", "offerwall_errands"),
        Show("Offer tokens", "wheel_tokens"),
        Show("Offer endless", "stepping_stones"),
        Show("Offer endless moved up", "stepping_stones", static host =>
        {
            // Single throws unless exactly one button is ready, so the exhibit fails if more than
            // one slot can be continued.
            Feature(host).Popups.Popup!.Node.ReadyButtons(ButtonRole.Continue).Single().Click();
            host.Wait(3);
        }),
        Show("Offer endless finished", "stepping_stones", static host =>
        {
            var popup = Feature(host).Popups.Popup!;
            // Marks all slots but the first as purchased without a tap; the click on the first
            // then finishes the offer.
            foreach (var slot in popup.Data.offer.slots[1..]) slot.OnPurchased();
            popup.Node.ReadyButtons(ButtonRole.Continue).First().Click();
            host.Wait(4);
        }),
        Show("Offer closing question", "starter_pack", static host =>
        {
            host.PressKey(Key.Escape);
            host.Wait(1);
        }),
        Exhibit.InGame("Offer badges", Setup(null), static host => host.ClosePopups()),
    ];

    /// <summary>
    /// Found through the parts of MainScene, so it works only once the game's main scene is up.
    /// </summary>
    static OffersFeature Feature(HeadlessHost host) => host.Stage.Root.GetBelow<MainScene>()!.parts.Get<OffersFeature>();

    static Exhibit Show(string name, string offerId, Action<HeadlessHost>? then = null) => Exhibit.InGame(name, Setup(offerId), host =>
    {
        host.ClosePopups();
        // Fails loudly when the offer doesn't open; otherwise the exhibit would show a screen
        // without it.
        if (!LiveOpsOffersEntryPointManager.TryShowTriggeredOfferById(offerId)) throw new InvalidOperationException($"{offerId} didn't open.");
        host.Wait(1);
        then?.Invoke(host);
    });

    /// <param name="offerId">The only offer that is put up; null for all.</param>
    static GameSetup Setup(string? offerId)
    {
        var setup = new GameSetup { Level = 6, Services = new() { Offerwall = new LocalOfferwall() } };
        // The values are read from the folder of the running program, so the example has to be
        // copied there by the build.
        var path = Path.Combine(AppContext.BaseDirectory, "everything-on", "remote-values", "offers.values.json");
        foreach (var (key, value) in JsonNode.Parse(File.ReadAllText(path))!.AsObject())
        {
            // Every value is stored as JSON text, so a string keeps its quotes and an object stays
            // whole.
            setup.Values[key] = value!.ToJsonString();
        }

        // These lines follow the loop so that they win over the same keys from the file. With 0
        // here, offers aren't to open by themselves before Show asks for one.
        setup.Values["offers_self_opening_per_start"] = 0;
        setup.Values["offerwall_config"] = """{"level_from":1,"level_to":99,"placements":["badge","offerwall_offer"]}""";
        if (offerId is null) return setup;
        // A window of 24 hours that recurs every day leaves no gap, so the offer is available
        // whatever the clock says. In this raw string double braces insert a value, and single
        // ones belong to the JSON.
        setup.Values["offer_system_trigger_config_1"] = $$"""
            [{"triggerGroupId":"gallery","offersTree":{"offerId":"{{offerId}}"},"triggers":[{"type":"AppStart"}],
            "schedule":{"type":"day","startDateUTC":"2024-01-01","recurrenceEvery":1,"durationH":24} }]
            """;
        return setup;
    }
}
