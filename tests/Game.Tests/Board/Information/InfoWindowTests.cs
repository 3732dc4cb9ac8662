/*
 * Drives the panel below the board with a real undo manager and the real popup, and checks its
 * state, its buttons and its texts after each selection. Selling, undoing and asking for
 * information run through the wired parts, while unlocking and freeing a bubble end in callbacks
 * that merely note the request. The panel turns to an item over several frames, so the helpers
 * wait half a second before anything is read; cases about interrupted turns call the panel
 * directly and skip that wait. Prices come from remote values, which are sent before the item is
 * selected.
 */
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class InfoWindowTests : InformationFixture
{
    readonly UndoManager undoManager;
    /// <summary>
    /// Collects the purchases that the panel hands on, so a case can check the request without the
    /// purchase taking place.
    /// </summary>
    readonly List<string> asked = [];

    public InfoWindowTests()
    {
        // The undo manager and the panel refer to each other: one reports changed items to the
        // panel, the other releases the saved item on reset. Both subscriptions are in place
        // before the panel is shown, so no change is missed.
        undoManager = new(Game, Goals);
        undoManager.OnItemChanged += Panel.OnUndoItemDataChanged;
        Panel.onReset += undoManager.ReleaseSavedID;
        Panel.Init(
            () => Panel.SetItem(undoManager.Restore()?.item),
            static _ => false,
            Game,
            item => undoManager.Save(item.Cell),
            Panel.SetItem,
            item => asked.Add($"unlock {item.GetItemCode()}"),
            static _ => { },
            (item, isForAd) => asked.Add($"free {item.GetItemCode()}{(isForAd ? " for an ad" : "")}"),
            Popup);
        Panel.Show();
        Host.Wait(0.5);
    }

    /// <summary>
    /// Cuts the common prefix from the type name, so InfoWindowStateLocked reads as "Locked". A
    /// state class with another prefix would break the cut.
    /// </summary>
    string State => Panel.currentState!.GetType().Name["InfoWindowState".Length..];

    IEnumerable<PricedButton> Buttons => Panel.Node.AllBelow<PricedButton>().Where(static button => button.IsRunning);

    /// <summary>
    /// Trimming removes the space left by an empty price: a button without one reads "OPEN", not
    /// "OPEN ".
    /// </summary>
    string ButtonsText => string.Join(", ", Buttons.Select(static button => $"{button.Caption} {button.Price}".Trim()));

    [Theory]
    [InlineData("dr3", "Item")]
    [InlineData("bs1", "Item")]
    [InlineData("L:dr3", "Locked")]
    [InlineData("L:fr4", "Locked")]
    [InlineData("(dr4)", "Bubble")]
    [InlineData("co2", "Consumable")]
    [InlineData("fr4", "Item")]
    [InlineData("cc2", "Chest")]
    [InlineData("cstep", "Chest")]
    [InlineData("egen1", "ChargeableContainer")]
    [InlineData("B:vg1", "Nothing")]
    public void HasAStateForEachKindOfItem(string item, string state)
    {
        Select(item);
        Assert.Equal(state, State);
    }

    [Fact]
    public void OffersToEndTheWaitOfWhatTakesItsTime()
    {
        Remote.Send(("container_speedup_cost_multiplier", "100"));
        Begin("fr4 cc2 egen1");
        while (((ItemContainer)At(0)).hasCapacity) ((ItemContainer)At(0)).ReduceContainerCapacity();
        // The container has been drained and the generator gets its fill here, so both are waiting
        // before they are selected. The chest is left closed, since its wait has to begin with the
        // tap on its button.
        Assert.True(((ItemChargeableContainer)At(2)).TryAddFill("gch1"));
        Select(At(0));
        Assert.Equal(("Speedup", "SKIP 15 <sprite=1>"), (State, ButtonsText));
        Assert.Contains("Ready in 15m 0s.", WordsOn(Panel.Node));
        // One second on the clock must change the text without a new selection, from 15m 0s to 14m
        // 59s.
        Host.Wait(1);
        Assert.Contains("Ready in 14m 59s.", WordsOn(Panel.Node));

        Select(At(1));
        Assert.Equal(("Chest", "OPEN"), (State, ButtonsText));
        Assert.Contains("It takes 30m to open.", WordsOn(Panel.Node));
        Tap("OPEN");
        Assert.Equal(("Speedup", "SKIP 10 <sprite=1>"), (State, ButtonsText));
        Assert.Contains("Ready in 30m 0s.", WordsOn(Panel.Node));

        Select(At(2));
        Assert.Equal(("Speedup", "SKIP 10 <sprite=1>"), (State, ButtonsText));
    }

    [Theory]
    [InlineData("speed_up_container", "SKIP 10 -30%", "SKIP 10", "SKIP 10")]
    [InlineData("speed_up_chest", "SKIP 15", "SKIP 7 -30%", "SKIP 10")]
    public void ShowsADiscountOnlyBesideThePriceThatHasIt(string placement, params string[] expected)
    {
        DiscountManager.Init(static () => 5);
        Remote.Send(
            ("container_speedup_cost_multiplier", "100"),
            ("gems_discounts_enabled", "true"), ("gems_discounts_level_end", "-1"), ("gems_discounts_count", "1"),
            ("gems_discounts_values_config", """{"values":[0.3]}"""), ("gems_discounts_placements", $$"""{"{{placement}}":1}"""));
        Begin("fr4 cc2 egen1");
        while (((ItemContainer)At(0)).hasCapacity) ((ItemContainer)At(0)).ReduceContainerCapacity();
        ((ItemFiniteContainer)At(1)).TryOpenChest();
        ((ItemChargeableContainer)At(2)).TryAddFill("gch1");
        // The results stand in column order: container, chest, generator. Icon and size tags are
        // stripped, which leaves the price and the discount. With 0.3 off, the chest's 10 becomes
        // 7 and the container's 15 becomes 10.5, shown as 10. The generator keeps 10 in both rows,
        // as neither placement is its own.
        Assert.Equal(expected, Enumerable.Range(0, 3).Select(column =>
        {
            Select(At(column));
            return string.Join(' ', WordsOn(Buttons.Single().Node)).Replace(" <sprite=1>", "").Replace("<size=70%>", "");
        }));
    }

    [Fact]
    public void OffersNoPriceForAWaitThatEndsWhileItTurnsToTheItem()
    {
        Begin("cc2 egen1");
        var (chest, generator) = ((ItemFiniteContainer)At(0), (ItemEnergyGenerator)At(1));
        chest.TryOpenChest();
        Panel.SetItem(chest);
        // The wait is ended before a frame has passed since the item was set, so the panel is
        // still turning. It has to judge the item again on arrival, or it would offer to skip a
        // wait that is over.
        chest.SpeedUp(chest.currentTimeToOpen);
        Host.Wait(0.5);
        Assert.Equal("Chest", State);

        generator.TryAddFill("gch1");
        Panel.SetItem(generator);
        generator.ForceRecharge();
        Host.Wait(0.5);
        Assert.Equal(("ChargeableContainer", ""), (State, ButtonsText));
    }

    [Fact]
    public void LeavesTheWaitBehindOnceItIsPaid()
    {
        Remote.Send(("container_speedup_cost_multiplier", "100"));
        var applause = 0;
        Panel.onSpeedUp += () => applause++;
        // The skip is paid in gems, so the balance is filled before the button is tapped.
        CurrencyManager.instance.gemsSystem.AddGems(50, default, default);
        Begin("cc2");
        ((ItemFiniteContainer)At(0)).TryOpenChest();
        Select(At(0));
        Tap("SKIP");
        Host.Wait(3);
        // The paid chest leaves the speedup state by itself, without being selected again, and the
        // event is raised once.
        Assert.Equal(("Chest", "SELL 5 <sprite=2>", 1), (State, ButtonsText, applause));
    }

    [Theory]
    [InlineData("dr3", "SELL 2 <sprite=2>", "")]
    [InlineData("dr1", "", "")]
    [InlineData("fr2", "", "")]
    [InlineData("L:dr3", "UNLOCK 9 <sprite=1>", "unlock dr3")]
    [InlineData("(dr4)", "UNLOCK 8 <sprite=1>", "free dr4")]
    [InlineData("co2", "", "")]
    public void NamesPricesAndPassesOnWhatIsBought(string item, string buttons, string request)
    {
        Remote.Send(("bubbled_drops_price_multiplier", "100"));
        Select(item);
        Assert.Equal(buttons, ButtonsText);
        // An empty request means that nothing is handed on. The first row has a sell button all
        // the same, because a sale goes through the panel itself and would not appear in the list.
        if (request.Length == 0) return;
        Host.Tap(Buttons.Single().Node);
        Host.Wait(0.5);
        Assert.Equal([request], asked);
    }

    [Fact]
    public void SellsAndBringsBack()
    {
        var coins = ProfileStorage.numCoins;
        Select("dr3");
        Tap("SELL");
        // A point stands for the empty cell. The balance grows by 2, the price that the sell
        // button names for this item.
        Assert.Equal(("Undo", ".", coins + 2), (State, Read(), ProfileStorage.numCoins));

        // The sold item has left the board, yet the panel still knows it well enough to explain
        // its chain.
        Host.Tap(Panel.infoButtonRectTransform);
        Host.Wait(1);
        Assert.Contains("Flowers", WordsOn(Popup.Node));
        Host.PressKey(Key.Escape);
        Host.Wait(1);

        Tap("UNDO");
        Assert.Equal(("Item", "dr3", coins), (State, Read(), ProfileStorage.numCoins));

        Tap("SELL");
        // Resetting makes the sale final: the coins stay, the cell stays empty and the undo
        // manager has nothing left to restore.
        Panel.ResetUndoState();
        Host.Wait(0.5);
        Assert.Equal(("Nothing", ".", coins + 2), (State, Read(), ProfileStorage.numCoins));
        Assert.Null(undoManager.Restore()?.item);
    }

    [Fact]
    public void FollowsAFastFinger()
    {
        Begin("dr3 L:dr4 co2");
        var states = new List<IInfoWindowState>();
        Panel.onStateChanged += states.Add;
        // Two frames are too few for the panel to finish turning, so each selection overtakes the
        // one before. The states passed on the way must not be reported; just the last one, for
        // the locked item in column 1, may arrive.
        foreach (var column in new[] { 0, 1, 2, 1, 1 })
        {
            Panel.SetItem(At(column));
            Host.Frames(2);
        }

        Host.Wait(0.5);
        Assert.Equal("Locked", State);
        Assert.Single(states);
        Assert.Contains("Rose", WordsOn(Panel.Node));

        // Selecting the item that is already shown must not report a state a second time, hence
        // the count is still one.
        Panel.SetItem(At(1));
        Host.Wait(0.5);
        Assert.Single(states);

        Panel.SetItem(null);
        Panel.Reset();
        Host.Wait(0.5);
        Assert.Equal("Nothing", State);
        // Emptying the panel also takes the selection off the item on the board.
        Assert.False(At(1).selected);
    }

    [Fact]
    public void CountsABubbleDownUntilAnotherItemIsShown()
    {
        Begin("(dr4) dr3");
        Select(At(0));
        Assert.Contains("<sprite=0>60s", WordsOn(Panel.Node));
        Host.Wait(1);
        Assert.Contains("<sprite=0>59s", WordsOn(Panel.Node));
        Select(At(1));
        // Two seconds give a countdown that was left running the time to write its text over that
        // of the new item.
        Host.Wait(2);
        Assert.DoesNotContain(WordsOn(Panel.Node), static text => text.Contains("<sprite=0>"));
    }

    [Fact]
    public void SpeaksAnotherLanguageAtOnce()
    {
        Select("dr3");
        MergeLocalization.Init(LocalizationTable.Read("""
            Key,English
            item_dr3,Tulpe
            item_desc_dr3,Stufe {0}.
            ui_info_window_not_max_level_description,Mehr!
            ui_info_window_button_sell,Weg
            """));
        // The filter on the letter u picks the title and the description and drops the button,
        // whose "Weg" has none. The level fills the placeholder, so "Stufe {0}." becomes "Stufe
        // 3." and the hint follows it. There is no wait, as the texts have to change at once.
        Assert.Equal(["Tulpe", "Stufe 3. Mehr!"], WordsOn(Panel.Node).Where(static text => text.Contains('u')));
    }

    [Fact]
    public void StaysClosedToTheFingerWhileAllIsLocked()
    {
        Select("dr3");
        Panel.Hide();
        Host.Wait(0.5);
        Assert.Empty(WordsOn(Panel.Node));

        // The lock is set while the panel is hidden and has to outlast showing it. The sell button
        // is there to be tapped, but the item must remain on the board.
        Panel.SetInteractable(LockUIFlags.All, true);
        Panel.Show();
        Panel.SetItem(At(0));
        Host.Wait(0.5);
        Host.Tap(Buttons.Single().Node);
        Host.Wait(0.5);
        Assert.Equal("dr3", Read());
    }

    /// <summary>
    /// Lays out a board with this item alone in the first column, so a case that needs neighbours
    /// has to call Begin itself and select by cell.
    /// </summary>
    void Select(string item)
    {
        Begin(item);
        Select(At(0));
    }

    void Select(Item item)
    {
        Panel.SetItem(item);
        Host.Wait(0.5);
    }

    void Tap(string caption)
    {
        // Single fails when no button or more than one has the caption, so each tap also checks
        // that its button is on offer.
        Host.Tap(Buttons.Single(button => button.Caption == caption).Node);
        Host.Wait(0.5);
    }
}
