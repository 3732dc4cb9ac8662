/*
 * Plays one sitting through the game's own screens, in steps that go to the tab or field they
 * need. The navigator moves between screens and taps nodes, while the actions perform moves on the
 * board and count the energy spent. FillOrders and PlayActivity both play through TryMove, each
 * with its own strategy, and movesPerBoard bounds the passes of either loop. Once FinishLevel has
 * set HasReachedEnd, FillOrders makes no more moves.
 */
using Kestova.Game.Activities;
using Kestova.Game.Albums;
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Teams;
using Kestova.Game.Ui;

namespace Kestova.SimulatedPlayer;

/// <summary>What a regular player does in a sitting: a round of the village and its tabs, the jobs, and then orders until the energy is gone.</summary>
sealed class Visit(HeadlessHost host, PlayerActions actions, Navigator navigator, int movesPerBoard)
{
    /// <summary>The energy that a side job or a workshop gets in one visit, unless the player has plenty.</summary>
    const int EnergyPerActivity = 40;

    /// <summary>So often the player waits for a container, with energy left, before they leave.</summary>
    const int MaxWaits = 3;

    readonly Strategy forOrders = new(actions.Scene);
    /// <summary>
    /// Handing over isn't among these moves, because PlayActivity does that itself by tapping the
    /// first customer.
    /// </summary>
    readonly Strategy forActivities = new(actions.Scene) { Knows = static move => move is Move.Merge or Move.TakeOut or Move.Sell or Move.Collect };

    /// <summary>Whether all orders are done and no level follows.</summary>
    public bool HasReachedEnd { get; private set; }

    public void LookAroundVillage()
    {
        var (chests, badges) = (navigator.Scene.Get<ChestsFeature>().Manager, navigator.Scene.Badges);
        navigator.GoToTab(TabIds.Home);
        List<Node> sights =
        [
            .. Enum.GetValues<BadgesSide>().SelectMany(side => badges.GetParent(side).ReadyButtons(ButtonRole.Other)).Select(static button => button.Node),
        ];
        if (chests.starsChest.IsReady) sights.Add(chests.starsChest.Node);
        if (chests.levelChest.IsReady) sights.Add(chests.levelChest.Node);
        if (navigator.Scene.Menu.Home.Mail?.GetBelow<Button>() is { IsReady: true } mail) sights.Add(mail.Node);
        // The list is complete before the first tap, so a button that becomes ready during the
        // round is left alone. Each tap may lead elsewhere, hence the return to the home tab
        // before the next.
        foreach (var sight in sights)
        {
            navigator.GoToTab(TabIds.Home);
            navigator.Use(sight);
        }
    }

    public void LookIntoShop()
    {
        navigator.GoToTab(TabIds.Shop);
        navigator.Browse(TabIds.Shop);
    }

    public void LookIntoCollections()
    {
        foreach (var page in (CollectionsUpperTabType[])[CollectionsUpperTabType.Albums, CollectionsUpperTabType.Items])
        {
            navigator.GoToTab(TabIds.Collections);
            // The bookmark is found by a node name made from the enum value, such as "Albums
            // bookmark". If that name changes, nothing fails: the page that is already open is
            // browsed instead.
            if (navigator.Scene.Menu.Node.Find($"{page} bookmark") is { } bookmark) navigator.Use(bookmark);
            navigator.Browse(TabIds.Collections);
        }
    }

    /// <param name="canJoin">Whether the server can be expected to answer.</param>
    public void MeetTeam(bool canJoin)
    {
        var social = navigator.Scene.Get<SocialController>();
        if (!social.readyToJoin) return;
        navigator.GoToTab(TabIds.Teams);
        if (social.team is not null)
        {
            var ask = MergeLocalization.GetLocalization("ui_clubs_chat_ask");
            if (navigator.Scene.Menu.Node.AllBelow<Label>().LastOrDefault(label => label.IsRunning && label.Text == ask)?.Node.GetAbove<Button>() is { } button)
            {
                navigator.Use(button.Node);
            }

            navigator.Browse(TabIds.Teams, most: 2);
        }
        else if (canJoin && SocialController.GetCachedUserName() is null)
        {
            host.OpenTeams();
            host.JoinTeam("Ford Friends", "Robin");
            navigator.Settle();
        }
    }

    /// <summary>Collects the results of each side job and workshop, or starts it and plays it for a while.</summary>
    public void Work()
    {
        var activities = host.Activities();
        var waiting = activities.Operator.Shown.Where(static one => one is { HasLevel: true, IsWaiting: true });
        // Playing can change what is shown, so the ids are copied first and each row is looked up
        // anew. A row that has gone is skipped, and an activity is played only if the tap led to a
        // board.
        foreach (var id in waiting.Select(static one => one.instanceID).ToArray())
        {
            navigator.GoToTab(TabIds.Activities);
            if (activities.Jobs.Rows.FirstOrDefault(row => row.activity.instanceID == id)?.FTUEPointer is { } button) navigator.Use(button);
            if (GameplayInterfaceManager.SelectedActivtiy is { } activity && Navigator.IsAtBoard) PlayActivity(activity);
        }
    }

    public void FillOrders()
    {
        // Finished levels and waits count as moves too, so the loop ends after movesPerBoard
        // passes at the latest. The waits are counted over the whole call and not reset by a
        // successful move: with energy left, the fourth pass without a move ends the loop. Without
        // energy, the first one does.
        for (int moves = 0, waits = 0; moves < movesPerBoard && !HasReachedEnd; moves++)
        {
            navigator.GoToMainField();
            if (forOrders.IsLevelDone) FinishLevel();
            else if (TryMove(forOrders)) continue;
            else if (ProfileStorage.numEnergy > 0 && waits++ < MaxWaits) actions.Wait(forOrders.Patience);
            else break;
        }

        navigator.GoToMainField();
        var widgets = actions.Scene.View.GetBelow<WidgetsContainerView>()!.Node;
        foreach (var widget in widgets.AllBelow<Button>().Where(static button => button.IsReady).ToArray())
        {
            navigator.Use(widget.Node);
            navigator.GoToMainField();
        }
    }

    void PlayActivity(Activity activity)
    {
        // The limit is a reading of the report's running total, not an amount. With 100 energy
        // left the activity may use 50, and with 60 it gets the minimum of 40. It is checked
        // before each move, so the last move can go past it.
        var limit = actions.Report.Energy + Math.Max(EnergyPerActivity, ProfileStorage.numEnergy / 2);
        for (var moves = 0; moves < movesPerBoard && actions.Report.Energy < limit; moves++)
        {
            if (Navigator.IsBusy) navigator.Settle();
            if (!Navigator.IsAtBoard || GameplayInterfaceManager.SelectedActivtiy?.instanceID != activity.instanceID) return;
            if (!activity.IsWorkshop && actions.Scene.goalsController.AllGoalsReady) navigator.Use(actions.Scene.orders.FirstCustomer);
            else if (!TryMove(forActivities)) return;
        }
    }

    /// <summary>
    /// Success shows only in the level number, which must have risen once the popup has settled. If
    /// it hasn't, the last level means the end of the game, and an earlier one means that the
    /// player is stuck. With 30 levels, staying at 30 sets HasReachedEnd, and staying at 29 throws.
    /// </summary>
    void FinishLevel()
    {
        var level = ProfileStorage.numLevels;
        actions.Scene.orders.ShowGoalsPopup();
        navigator.Settle(quietSteps: 6);
        if (level < ProfileStorage.numLevels) return;
        HasReachedEnd = level >= GameSetup.LevelCount;
        if (!HasReachedEnd) throw navigator.Stuck($"Level {level} doesn't end");
    }

    /// <summary>
    /// True also when the board was locked and the call only let it settle, so that the caller
    /// tries again. False means that the strategy has no move.
    /// </summary>
    bool TryMove(Strategy strategy)
    {
        // The strategy plans with single energy, and a tutorial leaves it doubled.
        if (ContainerDataStorage.EnergyConsumptionMode is EnergyConsumptionMode.Double) EnergyConsumptionController.SwitchMode();
        if (actions.Scene.board.IsInputLocked) navigator.Settle(quietSteps: 1);
        else if (strategy.Next() is { } move) actions.Do(move);
        else return false;
        return true;
    }
}
