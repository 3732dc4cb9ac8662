using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Values;

namespace Kestova.Game.Config;

/// <summary>
/// The catalogue of the game's content: looks up items by code, chain or order. Built-in content never changes; remote content
/// is added to it.
/// </summary>
public sealed partial class ResourcesPack
{
    static ResourcesPack? loaded;

    /// <summary>The content of the running game.</summary>
    public static ResourcesPack instance => loaded ?? throw new InvalidOperationException("The game's content isn't loaded yet.");

    public static RandomChestsPoolConfig? randomChestsPoolConfig { get; set; }

    public ItemObject[] itemsObjects { get; init; } = [];

    public ChainObject[] chainObjects { get; init; } = [];

    public BubblesConfig bubblesConfig { get; init; } = new();

    public ItemsSpeedUpCostsConfigObject speedUpCostsConfig { get; init; } = new();

    public ArtefactsConfig artefactsConfig { get; init; } = new();

    public InventoryConfigObject inventoryConfig { get; init; } = new();

    /// <summary>The stars chests and the level chests, unless the remote values have others.</summary>
    public ChestsRemoteConfig.RemoteChestsConfig builtInChests { get; init; } = new();

    /// <summary>The built-in player levels, as read from the content files.</summary>
    public BalanceDocuments.RemoteReputationReward[] builtInPlayerLevels { get; init; } = [];

    /// <summary>The player levels, built on first use because their rewards refer to loaded items.</summary>
    public PlayerLevelsConfig playerLevels => field ??= PlayerLevelsConfig.From(builtInPlayerLevels);

    /// <summary>The customers' portraits.</summary>
    public Sprite[] clients { get; init; } = [];

    /// <summary>The placeholder for a missing portrait.</summary>
    public Sprite? iconUnknown { get; init; }

    /// <summary>The placeholder shown while an item's picture loads.</summary>
    public Sprite? iconNotReady { get; init; }

    /// <summary>The built-in localization table.</summary>
    public string localizationTableDefault { get; init; } = "";

    /// <summary>Adds the remote catalogue.</summary>
    public FullItemsConfig itemConfig { get; } = new();

    /// <summary>All plain items, those of the remote catalogue last.</summary>
    public ItemObject[] runtimeItemObjects { get => field ?? itemsObjects; private set; }

    /// <summary>All chains, those of the remote catalogue last.</summary>
    public ChainObject[] runtimeChainObjects { get => field ?? chainObjects; private set; }

    /// <summary>The locked and boxed variants that fields have asked for.</summary>
    public List<ItemObject> customItemObjects { get; } = [];

    /// <summary>Reads the built-in content. Invalid entries are logged and skipped.</summary>
    public static ResourcesPack Load() => Load(new(Stage.Current.Folders.Content));

    /// <summary>Loads the content on another thread.</summary>
    public static Task<ResourcesPack> LoadInBackground()
    {
        var reader = new ContentReader(Stage.Current.Folders.Content);
        return Task.Run(() => Load(reader));
    }

    /// <summary>Makes this the current content pack and applies remote content to it.</summary>
    public void Init()
    {
        loaded = this;
        speedUpCostsConfig.Init();
        StimulusChestRemoteConfig.BindConfig();
        FlexValues.onUpdated -= ReadRemoteContent;
        FlexValues.onUpdated += ReadRemoteContent;
        InitSeasons();
    }

    /// <summary>Unloads the content.</summary>
    public static void ResetAll()
    {
        loaded = null;
        randomChestsPoolConfig = null;
        ItemData.ResetAll();
        ItemPack.ResetAll();
        BubbleConfig.ResetAll();
    }

    static ResourcesPack Load(ContentReader reader)
    {
        var pack = reader.Read();
        foreach (var fault in reader.Faults) DebugEx.LogError(LogModule.Configs, fault);
        return pack;
    }

    /// <summary>Seasons refer to items, so they are rebuilt whenever items are.</summary>
    partial void InitSeasons();

    void ReadRemoteContent()
    {
        itemConfig.Load(this);
        InitStimulusRemote();
    }
}
