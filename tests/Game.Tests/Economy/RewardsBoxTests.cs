/*
 * Taps a rewards box next to an empty board and checks which items it hands out, in which order,
 * and what remains after a restart. BeginProcess builds the box and wires it to the fields of this
 * class: freeCell and refused stand in for the board's answers, and given collects the order of
 * each item dropped. A test changes these fields to make the board full or choosy, and given keeps
 * its entries over a restart.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class RewardsBoxTests() : ContentFixture(keepsData: true)
{
    const string Save = "ProfileStorage_rewards_items";

    readonly List<string> given = [];
    RewardsBox box = null!;
    Cell? freeCell = Cell.Build(100);
    /// <summary>
    /// No item has this order, so nothing is refused until a test sets another value.
    /// </summary>
    int refused = -1;

    [Theory]
    [InlineData(FieldGroup.FIELD_TYPE_COMMON, 0, "3 1")]
    [InlineData(FieldGroup.FIELD_TYPE_SEASONS, 0, "3 2 1")]
    [InlineData(FieldGroup.FIELD_TYPE_SEASONS, 1, "3 1")]
    [InlineData(FieldGroup.FIELD_TYPE_SIDEJOBS, 2, "4")]
    [InlineData(FieldGroup.FIELD_TYPE_SIDEJOBS, 3, "")]
    public void GivesTheLatestOfWhatBelongsToTheField(int type, int subtype, string expected)
    {
        RewardsBox.AddRewardItem("vegetable", 1, FieldGroup.CreateCommon());
        RewardsBox.AddRewardItem("vegetable", 2, FieldGroup.CreateSeasons(0));
        RewardsBox.AddRewardItem("vegetable", 3, FieldGroup.CreateCommon());
        RewardsBox.AddRewardItem("vegetable", 4, FieldGroup.CreateSidejob((SideJobsTypes)2));
        box.SetupCurrentFieldGroup(new(type, subtype, ""));
        // There are more taps than items, so the surplus ones must do nothing. The latest item
        // comes first: a common field gives 3 and then 1. Season 0 also gets its own item 2, while
        // a side job gets only what was stored for it.
        for (var tap = 0; tap < 5; tap++) Host.Tap(box.Node);
        Assert.Equal(expected, string.Join(' ', given));
        Assert.Equal((given.Count, false), (ProfileStorage.claimedRewardItems, box.hasRewardForCurrentField));
        Assert.Empty(Errors);
    }

    [Fact]
    public void AFullOrLockedBoardLeavesEverythingInTheBoxAlsoOverARestart()
    {
        var alerts = new List<AlertType>();
        UIPoppingAlert.shown += (_, alert) => alerts.Add(alert);
        RewardsBox.AddRewardItem("vegetable", 1, FieldGroup.CreateCommon());
        (var cell, freeCell) = (freeCell, null);
        // Without a free cell the tap raises the alert and the item stays.
        Host.Tap(box.Node);
        Assert.Equal([AlertType.boardFull], alerts);

        freeCell = cell;
        box.SetInputLock(true);
        Host.Tap(box.Node);
        Assert.Empty(given);

        Restart();
        // The box works again after the restart without being unlocked. Two taps but one entry
        // show that the item was kept once.
        Host.Tap(box.Node);
        Host.Tap(box.Node);
        Assert.Equal(["1"], given);
    }

    [Fact]
    public void WhatTheBoardRefusesStaysInTheBoxAndHoldsUpNothingElse()
    {
        RewardsBox.AddRewardItem("vegetable", 1, FieldGroup.CreateCommon());
        RewardsBox.AddRewardItem("vegetable", 2, FieldGroup.CreateCommon());
        // Item 2 was added last and is offered first. Since the board refuses it, the box goes on
        // to item 1, and item 2 is still there for the next run.
        refused = 2;
        for (var tap = 0; tap < 3; tap++) Host.Tap(box.Node);
        Assert.Equal(["1"], given);

        refused = -1;
        Restart();
        Host.Tap(box.Node);
        Assert.Equal(["1", "2"], given);
    }

    /// <summary>The first of them is unknown and waits as it is, and the second one's field depends on its episode.</summary>
    [Fact]
    public void ItemsFollowTheContentToTheirFields()
    {
        ExpectFaults("Chain IDX: forgotten");
        RewardsBox.AddRewardItem("forgotten", 1, FieldGroup.CreateSidejob(default));
        RewardsBox.AddRewardItem("stimulusChest", 0, FieldGroup.CreateCommon(), epIndex: 10);
        RewardsBox.AddRewardItem("vegetable", 0, FieldGroup.CreateSidejob(default));
        Restart();
        // The list holds the fields as read back after the restart, in the order of adding. The
        // unknown item was added first but isn't among them.
        Assert.Equal(["21", "10"], RewardsBox.GetMainFieldRewards().items.Select(static item => item.fieldGroup.ToString()));
    }

    [Fact]
    public void ADamagedSaveIsPutAside()
    {
        ExpectFaults("[DataStorage]", "ProfileStorage_rewards_items can't be read");
        DataStorage.SetString(Save, "{\"items\":[", false);
        // Makes the box forget what it has loaded, so that the next item added meets the damaged
        // text. The box then starts afresh with that item, and the damaged text is kept under a
        // key of its own.
        RewardsBox.ResetAll();
        RewardsBox.AddRewardItem("vegetable", 0, FieldGroup.CreateCommon());
        Restart();
        Assert.Single(RewardsBox.GetMainFieldRewards().items);
        Assert.Equal("{\"items\":[", DataStorage.GetString($"{Save}_unreadable1", true, ""));
    }

    protected override void BeginProcess()
    {
        base.BeginProcess();
        ProfileStorage.SetupEpisodeGetter(static () => 0);
        box = RewardsBox.Build(Layout.Size(300, 300));
        Stage.Root.Add(new Node("Board") { new Canvas(new(Theme.Width, Theme.Height)), box.Node });
        box.dropItem += (item, _, _) => given.Add($"{item.order}");
        // The functions read freeCell and refused when they are called, so a test can change both
        // after the box has been set up.
        box.Init(() => freeCell, static () => true, (item, _, _) => item.order != refused);
    }
}
