/*
 * Opens the information popup for items chosen by code and reads its visible texts, so the cases
 * state what a player sees and not how the popup is built. Each case fills the inherited set of
 * received items before opening, because the popup asks that set which items are known. Opening
 * goes through one helper that also waits for the popup to settle, and a case that taps its way
 * onward waits again before it reads. Several cases end by checking that no error was logged.
 */
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class InfoPopupTests : InformationFixture
{
    const string Chain = "All levels", Drops = "What it gives", NextLevel = "At the next level", Filling = "What it needs", Sources = "Where it comes from";

    /// <summary>
    /// Keeps the order in which the labels are drawn, so a comparison with this sequence checks the
    /// order of the sections as well as their presence.
    /// </summary>
    IEnumerable<string> Headers => WordsOn(Popup.Node).Where(static text => text is Chain or Drops or NextLevel or Filling or Sources);

    [Theory]
    [InlineData("vg2", Chain, Sources)]
    [InlineData("fr4", Chain, Drops, NextLevel)]
    [InlineData("fr7", Chain, Drops)]
    [InlineData("cc2", Chain, Drops, NextLevel)]
    [InlineData("cstep", Chain, Drops)]
    [InlineData("bs1", Chain)]
    [InlineData("egen1", Chain, Filling, Drops)]
    [InlineData("engen_offer", Chain, Filling, Drops)]
    public void TellsWhatThereIsToTellOfAnItem(string code, params string[] sections)
    {
        Begin("fr4");
        Open(code);
        Assert.Equal(sections, Headers);
    }

    [Fact]
    public void NoShippedContainerLosesADropAtItsNextLevel()
    {
        var containers = Pack.itemsObjects
            .Select(static item => item.currentItemData)
            .Where(static item => item is { locked: false, containerItems.Length: > 0 });
        // Shows the section for each unlocked container of the pack, without a tap or a wait; a
        // container whose next level lacks one of its drops has to surface through the error log.
        foreach (var container in containers)
        {
            var section = new InfoPopupSectionNextLevelDropView();
            Popup.Node.Add(new Node("Section") { section });
            section.Show(container, null);
        }

        Assert.Empty(Errors);
    }

    [Fact]
    public void HidesWhatThePlayerHasYetToFind()
    {
        // The entries pair a chain with a zero-based order, so these two stand for the first two
        // flowers and leave three question marks.
        Received.UnionWith(["flower 0", "flower 1"]);
        Open("dr4");
        Assert.Equal(3, WordsOn(Popup.Node).Count(static text => text == "?"));
    }

    [Fact]
    public void NamesChancesInLaterEpisodesThanTheChestKnows()
    {
        var chest = Item("cstep").currentItemData;
        chest.stimulusChestEpisode = 99;
        Popup.ShowInfoForFieldItem(chest);
        Host.Wait(1);
        Assert.Equal(["40%", "30%", "30%"], WordsOn(Popup.Node).Where(static text => text.EndsWith('%')));
    }

    [Fact]
    public void LeadsFromItemToItemAndOutAgain()
    {
        var locks = new List<bool>();
        OpenedPopupTracker.lockGameBoard = (isLocked, _) => locks.Add(isLocked);
        var closed = 0;
        Popup.onHide += () => closed++;
        Open("fr4");
        // Moving on to another item replaces the contents while the popup stays open, so the board
        // is locked a single time and not once per item.
        Host.Tap(Popup.GetInterfaceFTUENewItem()!.GetRTForFTUENewItem());
        Host.Wait(1);
        Assert.Contains("Vegetables", WordsOn(Popup.Node));
        Assert.Equal([true], locks);

        Host.PressKey(Key.Escape);
        Host.Wait(1);
        Assert.Equal([true, false], locks);
        Assert.Equal(1, closed);
        Assert.Empty(WordsOn(Popup.Node));

        Open("fr4");
        Host.Tap(Popup.GetCloseButtonTransform());
        Host.Wait(1);
        Assert.Equal(2, closed);
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData("fr5", "fr4")]
    [InlineData("jk2", "jk1")]
    public void ListsWhatAKnownContainerOfTheChainGives(string code, string knownCode)
    {
        var known = Item(knownCode).currentItemData;
        Received.Add($"{known.ChainName} {known.Order}");
        Open(code);
        // The second round proves that going back leaves the list usable: drops left live from the
        // first visit would raise the count above the container's own number.
        for (var visit = 0; visit < 2; visit++)
        {
            Host.Tap(Popup.Node.AllBelow<CombinationLineElement>().Single(static step => step.infoButtonRT.IsLive).infoButtonRT);
            Host.Wait(1);
            var list = Popup.Node.GetBelow<DropsListPopupView>()!;
            Assert.Equal(known.containerItems!.Length, list.Node.AllBelow<DropsListElement>().Count(static drop => drop.Node.IsLive));

            Host.Tap(list.GetCloseButton!);
            Host.Wait(1);
            Assert.False(list.IsShown);
            Assert.Contains(Chain, Headers);
        }

        Assert.Empty(Errors);
    }

    [Fact]
    public void ExplainsTheNextLevelOnce()
    {
        const string Words = "More likely at the next level";
        Open("fr4");
        Assert.Contains(Words, WordsOn(Popup.Node));

        Host.Tap(Popup.GetCloseButtonTransform());
        Host.Wait(1);
        // Another item is opened on purpose: the hint is used up for the chain's next container
        // too, not just for the one that showed it.
        Open("fr5");
        Assert.DoesNotContain(Words, WordsOn(Popup.Node));
    }

    void Open(string code)
    {
        Popup.ShowInfoForFieldItem(Item(code).currentItemData);
        Host.Wait(1);
    }
}
