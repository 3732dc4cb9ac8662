using Kestova.Game.Activities;
using Kestova.Game.Board;

namespace Kestova.Game.Progress;

/// <summary>
/// The rules of the board: the current field's items, what a drop does, and the player's holdings and progress. All items are
/// created and removed here, and each change is saved.
/// </summary>
public sealed partial class GameState : Component
{
    public const int MIN_ID = 100;
    public const int MAX_ID = 1_000_000;

    /// <summary>The stored flag that the player has finished everything there is.</summary>
    public const string HAS_USER_FINISHED_ALL_CONTENT_ID = "has_user_finished_all_current_content";

    /// <summary>The player's progress through all seasons.</summary>
    public static Seasons progressionConfig { get; private set; } = new();

    /// <summary>Called with the remaining items after the game has removed some from the inventory.</summary>
    public Action<List<ItemDataSave>>? InventoryUpdated { get; set; }

    /// <summary>Whether the player sees the item's information, for which it needn't be selected.</summary>
    public Predicate<Item> IsShown { get; set; } = static _ => false;

    public event Action<Item>? itemAdded;

    /// <summary>Raised when an item was dropped on another one that took it: after a merge, a used booster or a filled container.</summary>
    public event Action? merge;

    public event Action? OnInitialized;

    /// <summary>Raised with the containers that a booster has sped up, the grid, the booster's cell, and the seconds until it shows.</summary>
    public event Action<List<IBoosterSpeedup>, Cell?[,], Int2, float>? OnFieldSpeedupBoosterStarted;

    public required BubblesConfig bubblesConfig { get; init; }

    public required ItemsPool itemsPool { get; init; }

    public bool initialized { get; private set; }

    /// <summary>All chains, also those of a remote catalogue that has come since the board was set up.</summary>
    public ChainObject[] chains => resourcesPack.runtimeChainObjects;

    public GameStateSave gameStateSave { get; private set; } = new("");

    /// <summary>The cells by column and row; null for a hole.</summary>
    public Cell?[,] cells { get; private set; } = new Cell?[0, 0];

    /// <summary>The field's items, in the order in which they were added.</summary>
    public List<Item> fieldItems { get; } = [];

    /// <summary>Lets only so many chests open at a time.</summary>
    public LimitedChestOpening LimitedChestOpening { get; private set; } = null!;

    /// <summary>The season whose field is shown. The player may return to one that is over.</summary>
    public Season? selectedSeason { get; private set; }

    /// <summary>The side job that is being played.</summary>
    public QuestData? questDataCurrent { get; private set; }

    public MergeCounter mergeCounter { get; } = new();

    /// <summary>Whether nothing is saved for the field, so that it begins as it was laid out.</summary>
    public bool isEmpty => gameStateSave.isEmpty;

    public static int currentEpisodeIndex => progressionConfig.CurrentEpisodeIdx;

    public static Episodes? CurrentEpisode => progressionConfig.CurrentEpisode;

    public static Level? CurrentLevel => CurrentEpisode?.CurrentLevel;

    public static Episodes? episodeNext => progressionConfig.nextEpisode;

    public static Season currentSeason => progressionConfig.CurrentSeason;

    /// <summary>Whether the player may choose between seasons.</summary>
    public static bool seasonsUnlocked => progressionConfig.SeasonOneCompleted();

    /// <summary>The current field's orders: the level's, or the daily ones in a completed season.</summary>
    public List<Goal> CurrentGoals => selectedSeason == currentSeason
        ? CurrentLevel?.goals ?? []
        : selectedSeason?.challengesConfig?.GetGoals() ?? [];

    public List<Goal> GetGoals() => CurrentGoals;

    public static bool HasNextLevel() =>
        episodeNext is { levels.Count: > 0 } || CurrentEpisode is { CurrentLevelIdx: >= 0 } episode && episode.CurrentLevelIdx < episode.levels.Count - 1;

    public void SelectSeason(Season season) => selectedSeason = season;

    public ItemObject[] GetAllItemsObjects()
    {
        if (initialized) return resourcesPack.runtimeItemObjects;
        DebugEx.LogError(LogModule.GameState, "Game State is not initialized!");
        return [];
    }

    public void SetCells(Cell?[,] grid) => cells = grid;

    internal static void ResetAll() => progressionConfig = new();

    string SeasonFieldId => selectedSeason?.Field?.fieldGroup.ToString() ?? "";

    List<ItemDataSave> Inventory => gameStateSave.Inventory;

    ChainObject? FindChain(string? chainName) => Array.Find(chains, chain => chain.chainName == chainName);

    static void Report(string message) => DebugEx.LogException(LogModule.GameState, new InfoException(message));
}
