using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Tutorials;

namespace Kestova.Game.Board;

/// <summary>Turns pointer input on the board into game moves.</summary>
public sealed partial class GameBoard : Component
{
    const float TIME_BETWEEN_MERGE_SUGGESTIONS = 3;

    readonly MergeSuggestionHelper mergeSuggestionHelper = new();
    readonly BoosterHighlighter boosterHighlighter = new();

    GameState gameState = null!;
    ResourcesPack resourcesPack = null!;
    Tween? suggestedMergeTween;
    bool inputLocked;

    /// <summary>Raised with the selected item, or null when nothing is selected.</summary>
    public event Action<Item?>? onCellSelected;

    public required GameBoardConstructor constructor { get; init; }

    /// <summary>The frame around the selected cell.</summary>
    public required Picture selection { get; init; }

    /// <summary>The initial data of the current field.</summary>
    public FieldData? CurrentLevelObject { get; private set; }

    /// <summary>Whether a popup or an animation keeps the player from the board.</summary>
    public bool IsInputLocked => inputLocked;

    public Cell?[,] GetCells() => constructor.cells;

    /// <summary>Call it once, before the first field is loaded.</summary>
    public void Init(
        GameState gameState,
        ReceivedItemsController receivedItemsController,
        GoalsController goalsController,
        ResourcesPack resourcesPack,
        StarsChest? starsChest,
        Func<RewardsBox.RewardsBoxData> getMainRewardBoxData)
    {
        this.gameState = gameState;
        this.resourcesPack = resourcesPack;
        mergeSuggestionHelper.StopSuggestedMergeRoutine += StopWaitingForHint;
        EngineEventsHelper.onApplicationPaused.Remove(OnApplicationPaused);
        EngineEventsHelper.onApplicationPaused.Add(OnApplicationPaused);
        constructor.onPointerDown += OnPointerDownToCell;
        constructor.onPointerUp += PointerUp;
        gameState.IsShown = item => item == previousSelectedItem;
        gameState.Setup(
            constructor.BottomFieldTransform,
            constructor.TopFieldTransform,
            ResetInformation,
            receivedItemsController,
            resourcesPack,
            goalsController,
            starsChest,
            FakeSelect,
            getMainRewardBoxData);
    }

    /// <summary>Shows the board.</summary>
    public void StartGame(Action? onShown = null)
    {
        constructor.Show(onShown);
        HideSelection(resetItem: false);
        onCellSelected?.Invoke(null);
        UpdateMergeHelper();
        ScreensTracker.Activate(this, EnumInteractionScreen.game_field);
    }

    public void HideField(Action? onHide)
    {
        ClearSuggestedMerge();
        foreach (var cell in constructor.cells)
        {
            if (cell?.item is { } item && item.Node.Parent != cell.bottomField) item.Pop(false);
        }

        constructor.Hide(onHide);
        ScreensTracker.Deactivate(this);
    }

    public void AspectRatioApply() => constructor.CalculateFieldSize();

    /// <summary>Replaces a locked item by the same one without its lock.</summary>
    public Item? UnlockItem(Item item)
    {
        ClearSuggestedMerge();
        return gameState.Unlock(item);
    }

    /// <summary>Restarts the idle timer of the merge hint. Call it after every player action.</summary>
    public void UpdateMergeHelper()
    {
        StopWaitingForHint();
        suggestedMergeTween = Motions.After(TIME_BETWEEN_MERGE_SUGGESTIONS, () =>
        {
            if (FTUEFirstController.FTUEIsCompleted) mergeSuggestionHelper.HighlightRandomMerge(constructor.cells);
        }).Of(Node);
    }

    public void ClearSuggestedMerge() => mergeSuggestionHelper.ClearSuggestedMerge();

    /// <summary>Locks the board's input for a popup or an animation. A held item returns at once.</summary>
    /// <param name="fromTransparentPopup">Whether items stay visible through the popup, and so keep animating.</param>
    public void SetInputLock(bool isLocked, bool fromTransparentPopup = false, bool skipKillTweens = false)
    {
        if (isLocked) ReleaseImmediately();
        if (!fromTransparentPopup && !skipKillTweens) FinishMoves();
        inputLocked = isLocked;
    }

    protected override void Disabled()
    {
        BreakDrag();
        selectedItem = null;
    }

    protected override void Destroyed() => EngineEventsHelper.onApplicationPaused.Remove(OnApplicationPaused);

    void StopWaitingForHint() => suggestedMergeTween?.Stop();

    void FinishMoves()
    {
        foreach (var cell in constructor.cells)
        {
            if (cell?.item is not { } item || !Stage.Tweens.IsMoving(item.Node)) continue;
            Stage.Tweens.StopAll(item.Node, finish: true);
            if (cell.item == item) item.SetCell(cell, true);
        }
    }
}
