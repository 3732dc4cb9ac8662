/*
 * Checks when the popup for a new container opens, and what it marks in the list of drops. The
 * constructor and Begin build a popup layer as loading the main scene would, and Begin may be
 * called again in a test to stand for a reload. Both events of the popup write into told, which
 * Begin does not clear, so the list covers every popup a test has made.
 */
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class NewContainerPopupTests : ContentFixture
{
    readonly List<string> told = [];
    NewContainerPopupInit popup = null!;

    public NewContainerPopupTests() => Begin();

    /// <summary>
    /// The first row is the one that opens. The next four differ from it in one argument each, and
    /// the last two name other chains.
    /// </summary>
    [Theory]
    [InlineData("fridge", 4, FieldGroup.FIELD_TYPE_SEASONS, false, true, true)]
    [InlineData("fridge", 4, FieldGroup.FIELD_TYPE_SEASONS, true, true, false)]
    [InlineData("fridge", 4, FieldGroup.FIELD_TYPE_SEASONS, false, false, false)]
    [InlineData("fridge", 3, FieldGroup.FIELD_TYPE_SEASONS, false, true, false)]
    [InlineData("fridge", 4, FieldGroup.FIELD_TYPE_WORKSHOPS, false, true, false)]
    [InlineData("chestClassic", 0, FieldGroup.FIELD_TYPE_COMMON, false, true, false)]
    [InlineData("vegetable", 2, FieldGroup.FIELD_TYPE_SEASONS, false, true, false)]
    public void OpensForANewKindOfContainer(string chain, int order, int field, bool fromMerge, bool runtime, bool opens)
    {
        popup.Show(chain, new(field, 0, ""), order, fromMerge, runtime);
        Host.Wait(2);
        Assert.Equal(opens, OpenedPopupTracker.anyPopupsOpened);
    }

    [Fact]
    public void IntroducesEachKindOnce()
    {
        Receive("fridge", 4);
        Assert.Equal(["shown"], told);
        Host.Tap(Stage.Root.Find("Popups")!);
        Host.Wait(1);
        Assert.Equal(["shown", "hidden"], told);
        Assert.False(OpenedPopupTracker.anyPopupsOpened);

        Receive("fridge", 4);
        // The popup object is a new one from here on, so told can stay unchanged only if the
        // introduced kinds are remembered outside it. The next order of the same chain counts as a
        // kind of its own.
        Begin();
        Receive("fridge", 4);
        Assert.Equal(["shown", "hidden"], told);
        Receive("fridge", 5);
        Assert.Equal(["shown", "hidden", "shown"], told);
    }

    [Fact]
    public void IntroducesAContainerOfACatalogueThatCameLate()
    {
        // The constructor has already initialised the popup by now, so it has to find the chain
        // when it is shown and not rely on what was known at Init.
        Remote.Send(("items_config", """
            {
              "chains": [{ "chainName": "honey", "itemCodes": ["ho1"] }],
              "items": [{ "itemCode": "ho1", "itemType": "container", "chargeData": { "charges": 2, "drops": 5 },
                "containerItemsReferences": [{ "itemCode": "vg1", "chance": 1 }] }]
            }
            """));
        Receive("honey", 0);
        Assert.Equal(["shown"], told);
    }

    [Fact]
    public void WaitsForItsTurnAfterAMerge()
    {
        // After a merge, Show opens nothing by itself but makes the popup ready. ShowWindow then
        // opens it with a trigger, and the listener must get that same trigger back on hiding.
        popup.Show("fridge", FieldGroup.CreateSeasons(0), 4, fromMerge: true, runtime: true);
        ModalWindowsTriggerType? heard = null;
        popup.AddOnHideListener(trigger => heard = trigger);
        Assert.True(popup.IsReadyToShow(ModalWindowsTriggerType.MergeWithNewContainerOrTreasuresAlbum));
        popup.ShowWindow(ModalWindowsTriggerType.MergeWithNewContainerOrTreasuresAlbum);
        Host.Wait(3);
        Host.PressKey(Key.Escape);
        Host.Wait(1);
        Assert.Equal(ModalWindowsTriggerType.MergeWithNewContainerOrTreasuresAlbum, heard);
    }

    [Fact]
    public void MarksWhatIsNewOrMoreLikely()
    {
        var (before, container) = (Item("fr4").currentItemData, Item("fr5").currentItemData);
        before.containerItems = [new(Item("vg1"), 0.5f), new(Item("vg2"), 0.4f), new(Item("vg3"), 0.1f)];
        container.containerItems = [new(Item("vg1"), 0.4f), new(Item("vg2"), 0.5f), new(Item("vg4"), 0.1f)];
        // Compare is given fr5 alone and finds fr4 before it. The less likely vg1 gets no mark,
        // vg2 rose from 0.4 to 0.5, vg4 is new, and vg3, which fr5 no longer has, is left out.
        Assert.Equal(
            [("vg1", false, false), ("vg2", false, true), ("vg4", true, false)],
            ShownDropItem.Compare(container).Select(static drop => (drop.data.itemCode, drop.isNew, drop.isHigherChance)));
    }

    void Receive(string chain, int order)
    {
        popup.Show(chain, FieldGroup.CreateSeasons(0), order, fromMerge: false, runtime: true);
        Host.Wait(3);
    }

    /// <summary>Simulates loading, or reloading, the main scene.</summary>
    void Begin()
    {
        // The old layer goes first, so that a search for "Popups" finds the new one. On the first
        // call there is none to remove.
        Stage.Root.Find("Popups")?.Destroy();
        popup = new();
        Stage.Root.Add(new Node("Layer") { new Canvas(new(Theme.Width, Theme.Height)), new Node("Popups", Layout.Fill()) { popup } });
        popup.Init([]);
        popup.onShow += () => told.Add("shown");
        popup.onHide += () => told.Add("hidden");
    }
}
