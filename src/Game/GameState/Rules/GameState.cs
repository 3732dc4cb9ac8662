using Kestova.Game.Activities;
using Kestova.Game.Albums;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Events;

namespace Kestova.Game.Progress;

/// <summary>
/// The rules of the board: what stands on the field that is shown, what a drop does, and what the player holds and has
/// reached. Every item comes into being and goes here, and each change is saved.
/// </summary>
public sealed partial class GameState : Component
{
    public const int MIN_ID = 100;
    public const int MAX_ID = 1_000_000;

    /// <summary>The stored flag that the player has finished everything there is.</summary>
    public const string HAS_USER_FINISHED_ALL_CONTENT_ID = "has_user_finished_all_current_content";

    /// <summary>Where the player stands in all seasons.</summary>
    public static Seasons progressionConfig { get; private set; } = new();

    /// <summary>After items have left the inventory by themselves, with what is left.</summary>
    public Action<List<ItemDataSave>>? InventoryUpdated { get; set; }

    public event Action<Item>? itemAdded;

    /// <summary>After every merge, and nothing else.</summary>
    public event Action? merge;

    public event Action? OnInitialized;

    /// <summary>The containers that a booster speeds up, the grid, the booster's cell and the seconds until its wave.</summary>
    public event Action<List<IBoosterSpeedup>, Cell?[,], Int2, float>? OnFieldSpeedupBoosterStarted;

    public required BubblesConfig bubblesConfig { get; init; }

    public required ItemsPool itemsPool { get; init; }

    public bool initialized { get; private set; }

    public List<ChainObject> chains { get; private set; } = [];

    public GameStateSave gameStateSave { get; private set; } = null!;

    /// <summary>By x and y; empty places are holes.</summary>
    public Cell?[,] cells { get; private set; } = new Cell?[0, 0];

    /// <summary>In the order in which they came.</summary>
    public List<Item> fieldItems { get; } = [];

    public LimitedChestOpening LimitedChestOpening { get; private set; } = null!;

    /// <summary>The season whose field is shown, which the player may choose.</summary>
    public Season? selectedSeason { get; private set; }

    /// <summary>The side job that is played at the moment.</summary>
    public QuestData? questDataCurrent { get; private set; }

    public MergeCounter mergeCounter { get; } = new();

    public bool isEmpty => gameStateSave.isEmpty;

    public static int currentEpisodeIndex => progressionConfig.CurrentEpisodeIdx;

    public int CurrentEpisodeIdx => currentEpisodeIndex;

    public Level? CurrentLevel => CurrentEpisode?.CurrentLevel;

    public Episodes? CurrentEpisode => progressionConfig.CurrentEpisode;

    public Episodes? episodeNext => progressionConfig.nextEpisode;

    public Season currentSeason => progressionConfig.CurrentSeason;

    public bool seasonsUnlocked => progressionConfig.SeasonOneCompleted();

    /// <summary>The orders of the field that is shown: the level's, or in an earlier season those of the day.</summary>
    public List<Goal> CurrentGoals => throw new NotImplementedException();

    public List<Goal> GetGoals() => CurrentGoals;

    public bool HasNextLevel() => throw new NotImplementedException();

    public void SelectSeason(Season season) => selectedSeason = season;

    public List<ItemObject> GetAllItemsObjects() => throw new NotImplementedException();

    public void SetCells(Cell?[,] grid) => cells = grid;
}
