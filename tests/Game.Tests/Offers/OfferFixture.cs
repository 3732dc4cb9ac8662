using System.Text.Json.Nodes;
using Kestova.Game.App;
using Kestova.Game.Offers;
using Kestova.Game.Screens;
using Kestova.Services;

namespace Kestova.Game.Tests;

/// <summary>The real game with the offers of a test, and a store whose payments the test answers. It begins on a Monday at noon.</summary>
public class OfferFixture() : GameFixture(keepsData: true)
{
    protected const string FreeGems = """{"id":"ID_1","iap":"free","limit":1,"items":[{"id":"gems","value":5}]}""";

    Action<TestPayment>? answer;

    protected Dictionary<string, object> Values { get; } = new() { ["offers_self_opening_per_start"] = 0 };
    protected MainSceneParts Scene => Stage.Root.GetBelow<MainScene>()!.parts;
    protected LiveOpsOffersSystem Offers => Scene.Get<OffersFeature>().System;
    protected OfferViewBase? Popup => Scene.Get<OffersFeature>().Popups.Popup;
    protected string Shown => Popup?.Data.offer.id ?? "";

    /// <summary>An offer of the style that takes any slots. "ID" in the slots stands for the offer's id.</summary>
    /// <param name="more">Members that are added or replaced.</param>
    protected static string Offer(string id, string more = "", string slots = FreeGems) =>
        Merge($$"""{"id":"{{id}}","styleId":"debug","slots":[{{slots.Replace("ID", id)}}]}""", more);

    protected static string Group(string offerId, string more = "", string trigger = "not_enough_gems_spend_attempt") => Merge(
        $$"""{"triggerGroupId":"for {{offerId}}","showWhenTriggered":true,"offersTree":{"offerId":"{{offerId}}"},"triggers":[{"type":"{{trigger}}"}]}""", more);

    protected void Configure(string[] offers, params string[] groups) =>
        (Values["offer_system_pool"], Values["offer_system_trigger_config_3"]) =
            ($"[{string.Join(',', offers)}]", $"[{string.Join(',', groups)}]");

    /// <param name="builtIn">Whether the built-in trigger groups run.</param>
    protected void Start(int level = 6, bool builtIn = false, LocalOfferwall? wall = null, bool tutorials = false)
    {
        var services = new OutsideServices { Offerwall = wall };
        ((LocalStore)services.Store).Prompt = (_, _, reply) => answer = reply;
        answer = null;
        StartGame(new() { Level = level, Offers = builtIn, Tutorials = tutorials, Services = services, Values = Values });
        Pass(1);
    }

    /// <summary>Lets seconds pass in long frames.</summary>
    protected void Pass(double seconds)
    {
        for (var frame = 0; frame < seconds * 10; frame++) Host.Frame(TimeSpan.FromSeconds(0.1));
    }

    /// <summary>Runs short of gems, and returns the offer that opens.</summary>
    protected string Ask(Action<bool, bool>? answered = null)
    {
        LiveOpsOffersEntryPointManager.CallEntryPoint(answered, EntryPoint.NotEnoughGemsSpendAttempt);
        Pass(0.7);
        return Shown;
    }

    protected void Close()
    {
        Host.PressKey(Key.Escape);
        Pass(1);
    }

    /// <summary>Clicks a slot's button without letting a frame pass.</summary>
    protected void Press(string slotId) => Popup!.Node.Find($"Slot {slotId}")!.Find("Button")!.Get<Button>()!.Click();

    /// <summary>The money has moved when this returns, but the game hasn't had a frame to hear of it.</summary>
    protected void Pay(TestPayment payment = TestPayment.Paid)
    {
        Host.WaitUntil(() => answer is not null);
        Interlocked.Exchange(ref answer, null)!(payment);
    }

    protected void CloseChests()
    {
        Pass(0.5);
        Host.WaitUntil(() =>
        {
            if (!Scene.ChestScreen.IsShown) return true;
            Host.Frame(TimeSpan.FromSeconds(0.3));
            Scene.ChestScreen.TryHide();
            return false;
        }, patience: 40);
        Pass(0.7);
    }

    static string Merge(string json, string more)
    {
        var record = JsonNode.Parse(json)!;
        foreach (var (key, value) in JsonNode.Parse($"{{{more.Replace('\'', '"')}}}")!.AsObject()) record[key] = value?.DeepClone();
        return record.ToJsonString();
    }
}
