using System.Globalization;
using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Screens;

namespace Kestova.Game.Progress;

/// <summary>Setup and teardown of the rules with their scene.</summary>
public sealed partial class GameState
{
    /// <summary>The ids of the season fields that need no cleanup for a new player.</summary>
    static readonly string[] firstFields = ["20", "21", "22", "23"];

    Node bottomContainer = null!;
    Node topContainer = null!;
    Action resetInfoWindow = null!;
    Action<Cell?> fakeSelectInfoWindow = null!;
    Func<RewardsBox.RewardsBoxData> getMainRewardsBoxData = null!;
    ReceivedItemsController receivedItemsController = null!;
    ResourcesPack resourcesPack = null!;
    GoalsController goalsController = null!;
    StarsChest? starsChest;

    /// <summary>Call it before any other member.</summary>
    public void Init()
    {
        ProfileStorage.SetupEpisodeGetter(static () => currentEpisodeIndex);
        GameplayInterfaceManager.onCurrentActivityChanged += FollowActivity;
    }

    /// <summary>Finds the player's place in the seasons.</summary>
    public void SetupSeasonsConfig(SeasonsConfig config, ResourcesPack resourcesPack)
    {
        progressionConfig = config.config;
        selectedSeason = currentSeason;
        if (SeasonsProgressionGuard.IsProfileAheadOfConfig(progressionConfig)) Report(SeasonsProgressionGuard.BuildMismatchMessage(progressionConfig));
        else Log.Guard(MarkFieldsToClean, nameof(ObsoleteDataCleaner));
    }

    /// <summary>Connects the board's layers and the systems that the rules use.</summary>
    /// <param name="bottomContainer">The layer for resting items.</param>
    /// <param name="topContainer">The layer for items that enter from outside the field.</param>
    /// <param name="fakeSelectInfoWindow">Shows the item of a cell as if it had been touched.</param>
    public void Setup(
        Node bottomContainer,
        Node topContainer,
        Action resetInfoWindow,
        ReceivedItemsController receivedItemsController,
        ResourcesPack resourcesPack,
        GoalsController goalsController,
        StarsChest? starsChest,
        Action<Cell?> fakeSelectInfoWindow,
        Func<RewardsBox.RewardsBoxData> getMainRewardsBoxData)
    {
        (this.bottomContainer, this.topContainer) = (bottomContainer, topContainer);
        (this.resetInfoWindow, this.fakeSelectInfoWindow) = (resetInfoWindow, fakeSelectInfoWindow);
        (this.receivedItemsController, this.goalsController) = (receivedItemsController, goalsController);
        this.starsChest = starsChest;
        this.getMainRewardsBoxData = getMainRewardsBoxData;
        this.resourcesPack = resourcesPack;
        LimitedChestOpening = new(() => fieldItems);
        itemsPool.Init();
        ReadSave(SeasonFieldId);
        initialized = true;

        ContainerDataStorage.onEnergyConsumptionModeChanged += UpdateContainersEnergyConsumptionMode;
        EngineEventsHelper.onApplicationUnpaused.Remove(OnUnpause);
        EngineEventsHelper.onApplicationUnpaused.Add(OnUnpause);
        EnergyCounter.Init(progressionConfig);
        mergeCounter.Init(progressionConfig, this);
        AnalyticsHub.AddParameter("level", ProfileStorage.numLevels.ToString(CultureInfo.InvariantCulture));
        OnInitialized.Raise();
        itemAdded += CheckStorage;
        GameScreensTranslator.onFieldShow += FtueStorageCheck;
    }

    protected override void Destroyed()
    {
        GameplayInterfaceManager.onCurrentActivityChanged -= FollowActivity;
        ContainerDataStorage.onEnergyConsumptionModeChanged -= UpdateContainersEnergyConsumptionMode;
        EngineEventsHelper.onApplicationUnpaused.Remove(OnUnpause);
        GameScreensTranslator.onFieldShow -= FtueStorageCheck;
    }

    void FollowActivity(QuestData? quest) => questDataCurrent = quest;

    void CheckStorage(Item item) => FtueStorageCheck();

    /// <summary>A move to a cell may have been interrupted by the pause.</summary>
    void OnUnpause() => fieldItems.ForEach(static item => item.ResetPosition());

    /// <summary>Marks fields for cleanup. Only a completed season can have left stale items.</summary>
    static void MarkFieldsToClean()
    {
        if (ProfileStorage.numLevels <= 1) Array.ForEach(firstFields, ObsoleteDataCleaner.DisableCleaning);
        var seasons = progressionConfig.seasonsList;
        for (var index = 0; index < seasons.Count; index++)
        {
            var questIndex = $"2{index}";
            var episodes = seasons[index].EpisodeList;
            if (episodes is not [{ levels: [{ Completed: true }, ..] }, ..])
            {
                ObsoleteDataCleaner.DisableCleaning(questIndex);
            }
            else if (episodes[^1].Completed && ObsoleteDataCleaner.CleanupRequired(questIndex))
            {
                ObsoleteDataCleaner.StartCleaning(questIndex);
                return;
            }
        }
    }
}
