using Kestova.Game.App;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Game.Tests;

/// <summary>The real game with its offers for money, and a store that answers when the test says so.</summary>
public class ShopOfferFixture() : GameFixture(keepsData: true)
{
    protected Dictionary<string, object> Values { get; } = [];

    /// <summary>The purchases that the store has been asked for and hasn't answered.</summary>
    protected Queue<Action<TestPayment>> Asked { get; } = [];

    protected MainSceneParts Parts => Stage.Root.GetBelow<MainScene>()!.parts;

    protected void Start(int? level = null, bool onBoard = false, bool jobs = false)
    {
        var services = new OutsideServices();
        ((LocalStore)services.Store).Prompt = (_, _, answer) => Asked.Enqueue(answer);
        StartGame(new() { Level = level, OnBoard = onBoard, ShopOffers = true, Activities = jobs, Values = Values, Services = services });
        Settle();
    }

    protected T? Shown<T>() where T : FramedPopup => Stage.Root.AllBelow<T>().LastOrDefault(static popup => popup.IsShown);

    protected void Settle() => Host.FastForward(TimeSpan.FromSeconds(1.5));

    /// <summary>Presses the first buy button below that node twice, as an impatient player does.</summary>
    protected void PressBuy(Node card)
    {
        var button = card.ReadyButtons(ButtonRole.Buy).First();
        button.Click();
        button.Click();
        Host.WaitUntil(() => Asked.Count > 0);
        Assert.Single(Asked);
    }

    /// <summary>Buys, and takes the goods out of their chest.</summary>
    protected void Buy(Node card)
    {
        PressBuy(card);
        Asked.Dequeue()(TestPayment.Paid);
        Host.WaitUntil(() => Parts.ChestScreen.IsShown);
        Host.WaitUntil(() =>
        {
            Host.FastForward(TimeSpan.FromSeconds(0.6));
            Parts.ChestScreen.TryHide();
            return !Parts.ChestScreen.IsShown;
        }, 30);
        Settle();
        Settle();
    }

    protected void Leave(FramedPopup? popup)
    {
        Assert.True(popup?.HandleBack());
        Settle();
    }

    protected Node? FindBadge(Screens.BadgesType type) =>
        Parts.Badges.GetParent(Screens.BadgesSide.Left).Children.FirstOrDefault(node => node.Name == type.ToString());

    protected static void SpendAllGems() =>
        CurrencyManager.instance.gemsSystem.SpendGems(ProfileStorage.numGems, null, "", Sink(EnumNotEnoughTrigger.unknown));

    protected static CurrencySinkDataContainer Sink(EnumNotEnoughTrigger trigger) =>
        new(trigger, EnumCurrencySink.GF_SpeedUpContainer, EnumCurrencySinkType.Shop);
}
