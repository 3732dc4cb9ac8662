using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Teams;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Qa;

/// <summary>The board, the player's progress and the tabs. Cells go by their names, such as "Cell 2;5".</summary>
public sealed partial class AutotestProxy
{
    const float ScrollSeconds = 0.3f;

    public int CurrentLevel => ProfileStorage.numLevels;

    public int Level => CurrentLevel;

    public string SelectedGameFieldCell => (Scene.Board.GetCellScreen(Scene.Board.selectedCellCoordinates) ?? throw Missing("selected cell")).Name;

    /// <summary>Empty when the hand points at no cell.</summary>
    public string TutorialHandPosition =>
        FTUEManager.instance?.Hand.Start is { } target && (target.GetAbove<Item>()?.Cell ?? target.GetAbove<Cell>()) is { } cell ? cell.Node.Name : "";

    public string GetFreeCellName => (Scene.GameState.GetFreeCell() ?? throw Missing("free cell")).Node.Name;

    public bool FTUEFirstWorkshopCompleted => ProfileStorage.ftueFirstWorkshopEnded;

    public bool FTUEStarChestIsOn => FTUEManager.Find<FTUEMenuChestStar>() is { IsPending: true };

    public Node FTUEStarChestPointerIDX => Scene.Get<ChestsFeature>().Manager.starsChest.Node;

    public bool SocialStateIsUnlocked => Find<SocialController>().isUnlocked;

    public bool GameplayBackButtonEnabled => Find<UIGameplayBackButton>() is { IsRunning: true, interactable: true, Node.IsInteractable: true };

    public int GetCurrentTabIndex => Scene.Menu.Tabs.currentTabID;

    public bool TabMoveIsActive => Scene.Menu.Tabs.Position != GetCurrentTabIndex;

    public bool CellHasItem(string cellName) =>
        !(Scene.GameState.cells.OfType<Cell>().FirstOrDefault(cell => cell.Node.Name == cellName) ?? throw Missing(cellName)).isEmpty;

    /// <summary>The items of that kind on the board that the player can drag.</summary>
    public Node[] GetItemsMerging(string chainType, int order) =>
    [
        .. from item in Scene.GameState.fieldItems
           where item is { isInited: true, interactable: true } && item.chainName == chainType && item.itemData.Order == order
           select item.Node,
    ];

    /// <summary>The button of the jobs tab's row whose name contains the id; null when there is none.</summary>
    public Node? GetStartSideJobButtonId(string id) =>
        TryFind<ActivityView>()?.Rows.FirstOrDefault(row => row.Node.Name.Contains(id, StringComparison.Ordinal))?.FTUEPointer;

    /// <param name="position">From 0 at the bottom to 1 at the top.</param>
    public void SetScrollPositionActivitiesTab(float position) =>
        (Find<ActivityView>().Node.GetBelow<ScrollView>() ?? throw Missing("list of jobs")).ScrollTo(new(0, position), ScrollSeconds).Ease(Ease.Linear);

    public bool GetSpecialOfferBadge(string badgeName) =>
        Root.AllBelow<Component>().Any(part => part.Node.IsLive && part.Node.Name == badgeName);
}
