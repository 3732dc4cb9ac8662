using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Values;

namespace Kestova.Game.Config;

public sealed partial class ResourcesPack
{
    /// <summary>The level from which a season's card picture is needed.</summary>
    const int SeasonArtLevel = 90;

    /// <summary>The level from which an episode's pictures are needed if it lists no levels.</summary>
    const int EpisodeArtLevel = 100;

    /// <summary>How many levels before an episode its pictures are downloaded.</summary>
    const int LevelsAhead = 10;

    readonly HashSet<string> reportedFlaws = [];

    /// <summary>The configuration of the built-in seasons.</summary>
    public SeasonsRemoteConfig builtInSeasons { get; init; } = new();

    public SeasonsConfig seasonsConfig { get; private set; } = new(new());

    /// <summary>How many episodes each season has.</summary>
    public IReadOnlyList<int> EpisodeCounts => [.. seasonsConfig.config.seasonsList.Select(static season => season.EpisodeList.Count)];

    /// <summary>Two pictures that go together, and the level from which players need them.</summary>
    public sealed record RemoteDynamicSprite(string mainSpriteName, string secondarySpriteName, int levelToLoadFrom);

    /// <summary>Changes the seasons that the document names, and adds those that aren't there.</summary>
    public void FillSeasonsConfigFromRemote(SeasonsRemoteConfig? document)
    {
        if (document is not null) Fill(seasonsConfig.config, document);
    }

    /// <summary>The sprites of remote seasons, which have to be downloaded.</summary>
    public List<RemoteDynamicSprite> GetDynamicSeasonSprites()
    {
        var sprites = new List<RemoteDynamicSprite>();
        foreach (var season in seasonsConfig.config.seasonsList)
        {
            if (season.seasonArtName.Length > 0) sprites.Add(new(season.seasonArtName, "", SeasonArtLevel));
            if (!season.Valid) continue;
            foreach (var episode in season.EpisodeList)
            {
                if (episode.keyArtName.Length + episode.collectionKeyArtName.Length == 0) continue;
                var level = episode.levels is [var first, ..] ? first.levelNum - LevelsAhead : EpisodeArtLevel;
                sprites.Add(new(episode.keyArtName, episode.collectionKeyArtName, level));
            }
        }

        return sprites;
    }

    partial void InitSeasons()
    {
        seasonsConfig = new(BuildSeasons());
        seasonsConfig.Init();
        FlexValues.onUpdated -= ReadRemoteSeasons;
        FlexValues.onUpdated += ReadRemoteSeasons;
    }

    /// <summary>Builds the built-in seasons with the same code as remote ones, and keeps the result as their default.</summary>
    Seasons BuildSeasons()
    {
        var seasons = new Seasons();
        Fill(seasons, builtInSeasons);
        foreach (var season in seasons.seasonsList)
        {
            if (season.Field is null && FindField(FieldGroup.CreateSeasons(season.order - 1)) is { } field) season.ImportFieldRemote(field);
            season.KeepImports();
        }

        return seasons;
    }

    void ReadRemoteSeasons()
    {
        var document = SeasonsRemoteConfig.Load();
        FillSeasonsConfigFromRemote(document);
        foreach (var flaw in document?.FindFlaws() ?? [])
        {
            if (reportedFlaws.Add(flaw)) Log.Warning($"[ResourcesPack] Remote seasons: {flaw}.");
        }
    }

    void Fill(Seasons seasons, SeasonsRemoteConfig document)
    {
        foreach (var entry in document.seasons ?? [])
        {
            if (entry.order < 1)
            {
                Log.Error($"[ResourcesPack] Remote season order {entry.order} is invalid.");
                continue;
            }

            // A board keeps what it begins with, so it must not begin without its containers.
            if (UnknownItemOn(entry.field) is { } unknown)
            {
                Log.Error($"[ResourcesPack] Season {entry.order} is left out: its field has '{unknown}', which is no item.");
                continue;
            }

            var known = seasons.Find(entry.order);
            known?.Init();
            var season = known ?? Season.CreateFromRemote(entry.title, entry.carouselArtSprite, entry.order);
            Fill(season, entry);
            if (known is null) seasons.AddSeason(season);
        }
    }

    string? UnknownItemOn(FieldData? field) =>
        field?.tiles.Select(static tile => tile?.itemTileData?.itemCode).FirstOrDefault(code => code is { Length: > 0 } && GetChainNameByItemCode(code) is null);

    void Fill(Season season, SeasonsConfigEntry entry)
    {
        if (entry.episodes is { Length: > 0 } episodes)
        {
            if (!season.ImportRemoteEpisodes(episodes, this, out var error)) Log.Error($"[ResourcesPack] Season {entry.order} episodes import failed: {error}");
            if (!season.ImportPuzzles(PuzzlesOf(episodes), out error)) Log.Error($"[ResourcesPack] Season {entry.order} puzzles import failed: {error}");
        }
        else if (season.EpisodeList.Count == 0)
        {
            season.SetupEmptySeasonEpisodes();
        }

        if (entry.field is { } field)
        {
            FillExtraItemsToCreate(field);
            season.ImportFieldRemote(field);
        }

        if (entry.challenges is { } challenges) ApplyRemoteChallenges(season, challenges, entry.order);
    }

    static int[][][] PuzzlesOf(EpisodeConfig[] episodes) =>
        Array.ConvertAll(episodes, static episode => Array.ConvertAll(episode.levels ?? [], static level => level.jigsaw ?? []));
}
