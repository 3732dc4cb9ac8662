using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Values;

namespace Kestova.Game.Progress;

/// <summary>The file format of seasons, for both built-in and remote ones.</summary>
public sealed class SeasonsRemoteConfig : ICheckedRecord
{
    public const string CONFIG_KEY = "seasons_config";

    public SeasonsConfigEntry[]? seasons;

    /// <summary>The remote seasons, if there are any.</summary>
    public static SeasonsRemoteConfig? Load() => FlexValues.GetObject<SeasonsRemoteConfig>(CONFIG_KEY);

    /// <summary>Finds what players see and can play on with, such as a gap in the numbers of the levels.</summary>
    public IEnumerable<string> FindFlaws()
    {
        var sent = (seasons ?? []).Where(static season => season.episodes is { Length: > 0 });
        var all = sent.UnionBy(ResourcesPack.instance.builtInSeasons.seasons ?? [], static season => season.order);
        return sent.SelectMany(SeasonRules.FaultsOfPuzzles).Concat(SeasonRules.FaultsBetween([.. all]).Select(static fault => $"they {fault}"));
    }

    /// <summary>Looks at these seasons together with the built-in ones that they don't replace.</summary>
    public string? FindFault()
    {
        var pack = ResourcesPack.instance;
        SeasonsConfigEntry[] sent = seasons ?? [], builtIn = pack.builtInSeasons.seasons ?? [];
        if (Array.Find(sent, HasForeignField) is { } season) return $"has the field of something else in the season {season.order}";
        foreach (var added in sent.ExceptBy(builtIn.Select(static season => season.order), static season => season.order))
        {
            if (added.order > 0 && SeasonRules.FaultsOfNew(added, pack).FirstOrDefault() is { } lack) return $"has the new season {added.order}, which {lack}";
        }

        var others = builtIn.ExceptBy(sent.Select(static season => season.order), static season => season.order);
        return SeasonRules.FaultsOfIds([.. sent, .. others]).FirstOrDefault() is { } fault ? $"has seasons that {fault}" : null;

        // With another group, players would lose the board that they have.
        bool HasForeignField(SeasonsConfigEntry season) => season.field?.fieldGroup is { } group
            && (group.Type != FieldGroup.FIELD_TYPE_SEASONS
                || (Array.Exists(builtIn, known => known.order == season.order) && group != FieldGroup.CreateSeasons(season.order - 1)));
    }
}

public sealed class SeasonsConfigEntry : ICheckedRecord
{
    /// <summary>The season's place in the list, from 1.</summary>
    public int order;

    public string title = "";
    public string carouselArtSprite = "";
    public FieldData? field;
    public EpisodeConfig[]? episodes;
    public SeasonChallengesConfigEntry? challenges;

    public string? FindFault() => SeasonRules.FaultsOfOrders(this).FirstOrDefault() is { } fault ? $"{order} {fault}" : null;
}
