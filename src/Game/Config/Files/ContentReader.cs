/*
 * Loads a folder of JSON and CSV files into a ResourcesPack and collects faults on the way. Read
 * gathers the catalogues by key, builds the pack from them, then links the items' contents and
 * adds the fields, which need a finished pack. Check comes after Read and takes its pack; it goes
 * through the entries gathered before and runs the rules for items, chains, seasons and
 * activities. Each entry is kept with its file name, so that later faults can name the source.
 * Both methods append to the same list of faults.
 */
using System.Text.Json;
using Kestova.Game.Activities;
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Progress;

namespace Kestova.Game.Config;

/// <summary>
/// Reads the content folder into the built-in resources. Each fault is reported in one line and the rest is used. Create it on
/// the main thread; it may read on any.
/// </summary>
public sealed class ContentReader(string folder)
{
    /// <summary>
    /// Taken while constructing, since that happens on the main thread, whereas Read may run on
    /// another.
    /// </summary>
    readonly Pictures pictures = Stage.Current.Pictures;
    /// <summary>
    /// A plain list without locking, which is why the text task gathers its faults in a list of its
    /// own.
    /// </summary>
    readonly List<string> faults = [];
    /// <summary>
    /// Keyed by item code. The file is kept for messages about duplicates and for Check.
    /// </summary>
    readonly Dictionary<string, (ItemObject Item, string File)> items = [];
    readonly Dictionary<string, (ConfigItemChain Chain, string File)> chains = [];
    readonly List<(SeasonsConfigEntry Season, string File)> seasons = [];
    readonly List<(ActivityFile Activity, string File)> activities = [];

    /// <summary>The errors found. Each names its file and, if there is one, the entry.</summary>
    public IReadOnlyList<string> Faults => faults;

    /// <summary>
    /// Reads items, then chains, then fields, since each refers to the previous ones. Texts are independent and load in parallel.
    /// </summary>
    public ResourcesPack Read()
    {
        // Started first, so that it runs while the catalogues are read. Building the pack waits
        // for its result.
        var texts = Task.Run(RefreshTexts);
        foreach (var file in FilesOf("items")) Collect(Read<FullItemsConfig>(file), NameOf(file));
        foreach (var file in FilesOf("seasons")) seasons.AddRange((Read<SeasonsRemoteConfig>(file)?.seasons ?? []).Select(season => (season, NameOf(file))));
        foreach (var file in FilesOf("activities"))
        {
            if (Read<ActivityFile>(file) is { } activity) activities.Add((activity, NameOf(file)));
        }

        var pack = new ResourcesPack
        {
            itemsObjects = [.. items.Values.Select(static entry => entry.Item)],
            chainObjects = [.. chains.Values.Select(entry => entry.Chain.Build(code => items.GetValueOrDefault(code).Item))],
            clients = [.. (Read<string[]>(Path.Combine(folder, "clients.json")) ?? []).Select(name => pictures[name])],
            builtInPlayerLevels = Read<BalanceDocuments.RemoteReputationReward[]>(Path.Combine(folder, "levels.json")) ?? [],
            builtInChests = Read<ChestsRemoteConfig.RemoteChestsConfig>(Path.Combine(folder, "chests.json")) ?? new(),
            artefactsConfig = ArtefactsConfig.From([.. activities.Select(static entry => entry.Activity)]),
            iconUnknown = pictures["unknown"],
            iconNotReady = pictures["not ready"],
            localizationTableDefault = texts.Result.Table,
            builtInSeasons = new() { seasons = [.. seasons.Select(static entry => entry.Season)] },
        };
        // Has to wait for the pack, since the inner items are looked up there.
        foreach (var (item, _) in items.Values)
        {
            item.currentItemData.InitInnerItems(pack);
            pack.AddRulesOf(item.currentItemData);
        }

        foreach (var file in FilesOf("fields")) AddField(file, pack);
        // Added on the reading thread once the task is over, so the two never write to the list at
        // once.
        faults.AddRange(texts.Result.Faults);
        return pack;
    }

    void Collect(FullItemsConfig? catalogue, string file)
    {
        foreach (var item in catalogue?.items ?? [])
        {
            // The first entry with a code wins and later ones are only reported. As files are read
            // in order of name, a.json prevails over b.json.
            if (!items.TryAdd(item.itemCode, (new(item), file))) Report(file, item.itemCode, $"is an item of {items[item.itemCode].File} already");
        }

        foreach (var chain in catalogue?.chains ?? [])
        {
            if (!chains.TryAdd(chain.chainName, (chain, file))) Report(file, chain.chainName, $"is a chain of {chains[chain.chainName].File} already");
        }
    }

    /// <summary>Hand-written fields list columns, generated ones list tiles.</summary>
    void AddField(string file, ResourcesPack pack)
    {
        // The file is first read as columns. If it has no cellsData, it is read again as tiles. A
        // file that can't be read at all was reported by Read and is dropped here.
        if (Read<RemoteFieldLevel>(file) is not { } byColumns) return;
        var error = "";
        // Column fields always go through TryFixField before conversion. The error is set only on
        // that path, and stays empty if the second reading fails.
        var field = byColumns.cellsData is null ? Read<FieldData>(file)
            : byColumns.TryFixField(pack, out error) ? byColumns.GetFieldData(pack)
            : null;
        string[] wrong = field is null ? [$"can't be used: {error}"] : [.. FieldRules.FaultsOf(field, pack)];
        foreach (var fault in wrong) Report(NameOf(file), null, fault);
        // One fault is enough to keep a field out of the pack.
        if (wrong.Length == 0) pack.Add(field!);
    }

    /// <summary>
    /// Validates the content against the game's rules and adds to the faults. This is slower than reading, so the game skips it.
    /// </summary>
    public void Check(ResourcesPack pack)
    {
        foreach (var (item, file) in items.Values)
        {
            foreach (var fault in ItemRules.FaultsOf(item.currentItemData, pack)) Report(file, item.GetItemCode(), fault);
        }

        foreach (var (chain, file) in chains.Values)
        {
            foreach (var fault in ChainRules.FaultsOf(chain, pack)) Report(file, chain.chainName, fault);
        }

        // These faults belong to no single file, so they are reported under the name of the
        // folder.
        foreach (var fault in ChainRules.MissingIn(pack)) Report("items", null, fault);

        foreach (var (season, file) in seasons)
        {
            foreach (var fault in SeasonRules.FaultsOf(season, pack)) Report(file, season.title, fault);
        }

        // Compares the seasons with one another, after each has been checked alone.
        foreach (var fault in SeasonRules.FaultsBetween([.. seasons.Select(static entry => entry.Season)])) Report("seasons", null, fault);
        foreach (var (activity, file) in activities)
        {
            foreach (var fault in ActivityRules.FaultsOf(activity, pack)) Report(file, activity.activityID, fault);
        }
    }

    /// <summary>
    /// Merges all text files, which share a header of languages, into one table. Missing translations are filled with English, since
    /// lookups have no fallback language.
    /// </summary>
    (string Table, List<string> Faults) RefreshTexts()
    {
        var rows = new List<string[]>();
        var fileOfKey = new Dictionary<string, string>();
        var repeated = new List<string>();
        foreach (var file in FilesOf("texts", "*.csv"))
        {
            // A file without any row is skipped. The first row is the header, the rest are texts.
            if (CsvToJson.ParseCSV(File.ReadAllText(file), ',') is not [var languages, .. var texts]) continue;
            // Only the first file's header goes into the table, and its length sets the number of
            // columns.
            if (rows.Count == 0) rows.Add(languages);
            var name = NameOf(file);
            foreach (var row in texts)
            {
                // The first text with a key wins. A row of just key and English is widened: under
                // a header of 4 columns, "ok,OK" becomes the key and three times "OK". Rows of
                // other lengths are taken as they are.
                if (!fileOfKey.TryAdd(row[0], name)) repeated.Add($"{name}: {row[0]} is a text of {fileOfKey[row[0]]} already.");
                else rows.Add(row is [var key, var english] ? [key, .. Enumerable.Repeat(english, rows[0].Length - 1)] : row);
            }
        }

        return (CsvToJson.WriteCSV(rows, ','), repeated);
    }

    IEnumerable<string> FilesOf(string kind, string pattern = "*.json")
    {
        var path = Path.Combine(folder, kind);
        // A missing folder counts as empty. Ordinal order makes the outcome for duplicates the
        // same on every machine.
        return Directory.Exists(path) ? Directory.EnumerateFiles(path, pattern).Order(StringComparer.Ordinal) : [];
    }

    /// <summary>
    /// Reports a failure and returns the default, so callers supply a fallback or skip the file.
    /// Only I/O and JSON errors are caught; others reach the caller.
    /// </summary>
    T? Read<T>(string file)
    {
        try
        {
            if (JsonUtil.Deserialize<T>(File.ReadAllText(file), JsonUtil.SerializerMode.Default) is { } content) return content;
            Report(NameOf(file), null, "is empty");
        }
        catch (Exception exception) when (exception is IOException or JsonException)
        {
            // The final full stop is trimmed because Report adds one.
            Report(NameOf(file), null, $"can't be read: {exception.Message.TrimEnd('.')}");
        }

        return default;
    }

    /// <summary>
    /// Forward slashes give the same names on all platforms, such as items/wood.json.
    /// </summary>
    string NameOf(string file) => Path.GetRelativePath(folder, file).Replace('\\', '/');

    /// <summary>
    /// Adds the full stop, so faults are passed in without one. With an entry the line reads
    /// "items/wood.json: log has no items."; without one, the fault follows the file directly.
    /// </summary>
    void Report(string file, string? entry, string fault) => faults.Add(entry is null ? $"{file} {fault}." : $"{file}: {entry} {fault}.");
}
