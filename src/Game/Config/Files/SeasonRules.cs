/*
 * Checks seasons in two scopes: FaultsOf looks into one season, and FaultsBetween compares all of
 * them, since level numbers, ids and boards must fit together across seasons. The public parts can
 * also be called on their own, for remote seasons that needn't pass everything. Arrays that are
 * null count as empty, so a check has nothing to say about data whose absence another one reports.
 * For puzzles, an episode's pieces are sorted and compared with 1 to 36, so a duplicate fails just
 * like a missing piece.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Config;

/// <summary>Validates that seasons can be completed.</summary>
static class SeasonRules
{
    /// <summary>The pieces into which an episode's picture is cut.</summary>
    static readonly IEnumerable<int> puzzle = Enumerable.Range(1, 36);

    public static IEnumerable<string> FaultsOf(SeasonsConfigEntry season, ResourcesPack pack)
    {
        foreach (var fault in FaultsOfNew(season, pack)) yield return fault;
        if (Lacks(season.carouselArtSprite)) yield return $"names the picture '{season.carouselArtSprite}', which doesn't exist";
        // Missing episodes were already reported by FaultsOfNew, so they are passed over here.
        foreach (var episode in season.episodes ?? [])
        {
            foreach (var fault in FaultsOf(episode, pack)) yield return $"{episode.title} {fault}";
        }

        foreach (var fault in FaultsOfOrders(season).Concat(FaultsOfPuzzles(season))) yield return fault;
    }

    /// <summary>Finds what a season needs to be entered, if there is no earlier one that it changes. Remote seasons are refused for that too.</summary>
    public static IEnumerable<string> FaultsOfNew(SeasonsConfigEntry season, ResourcesPack pack)
    {
        if (season.title.Length == 0) yield return "has no title";
        // Orders count from 1 but CreateSeasons counts from 0: season 3 looks for the field of
        // CreateSeasons(2). A field in the entry itself makes the lookup needless.
        if (season.field is null && pack.FindField(FieldGroup.CreateSeasons(season.order - 1)) is null) yield return "has no field";
        if (season.challenges is null) yield return "has no challenges";
        if (season.episodes is not { Length: > 0 }) yield return "has no episodes";
    }

    /// <summary>Finds what players would get through without filling an order. Remote seasons are refused for that too.</summary>
    public static IEnumerable<string> FaultsOfOrders(SeasonsConfigEntry season) =>
        from episode in season.episodes ?? []
        from fault in episode.levels is not { Length: > 0 } ? ["has no levels, and the season ends there"] : episode.levels.SelectMany(FaultsOfOrders)
        select $"{episode.title} {fault}";

    /// <summary>Finds pictures that can't become whole.</summary>
    public static IEnumerable<string> FaultsOfPuzzles(SeasonsConfigEntry season) =>
        from episode in season.episodes ?? []
        where episode.levels is { Length: > 0 } && !episode.levels.SelectMany(static level => level.jigsaw ?? []).Order().SequenceEqual(puzzle)
        select $"{episode.title} needs each piece from 1 to 36 in one of its levels";

    /// <summary>Levels are counted through all seasons.</summary>
    public static IEnumerable<string> FaultsBetween(SeasonsConfigEntry[] seasons)
    {
        foreach (var fault in FaultsOfIds(seasons)) yield return fault;
        // Seasons are sorted by order, while episodes and levels keep their place in the file, so
        // the position in this sequence is the number that a level must have.
        foreach (var (index, level) in LevelsOf(seasons.OrderBy(static season => season.order)).Index())
        {
            // Stops at the first mismatch, since one gap shifts what follows. With the numbers 1,
            // 2, 4, 5 the third level is told to be 3, and the fourth, which would fail as well,
            // isn't mentioned.
            if (level.levelNum == index + 1) continue;
            yield return $"need the levelNum {index + 1} for the level {level.id}";
            break;
        }
    }

    /// <summary>The save knows levels and orders by their ids, and boards by their group. Remote seasons are refused for that too.</summary>
    public static IEnumerable<string> FaultsOfIds(SeasonsConfigEntry[] seasons)
    {
        // Levels and orders share one count, so a level and an order with the same id clash, even
        // in different seasons.
        var ids = LevelsOf(seasons).SelectMany(static level => (level.goals ?? []).Select(static goal => goal.id).Prepend(level.id));
        // A season without a field counts with the group that it would look up, so it clashes with
        // another season whose own field claims that group. Only Type and Subtype are compared;
        // fields that differ in anything else still clash.
        var fields = seasons.Select(static season => season.field?.fieldGroup ?? FieldGroup.CreateSeasons(season.order - 1));
        return
        [
            .. ids.CountBy(static id => id).Where(static id => id.Value > 1).Select(static id => $"have the id {id.Key} more than once"),
            .. fields.CountBy(static field => (field.Type, field.Subtype))
                .Where(static field => field.Value > 1)
                .Select(static field => $"have the fieldGroup {field.Key} more than once"),
        ];
    }

    /// <summary>
    /// Keeps the order of the seasons it is given, so a caller that depends on level order must
    /// sort them first.
    /// </summary>
    static IEnumerable<LevelConfig> LevelsOf(IEnumerable<SeasonsConfigEntry> seasons) =>
        seasons.SelectMany(static season => season.episodes ?? []).SelectMany(static episode => episode.levels ?? []);

    static IEnumerable<string> FaultsOf(EpisodeConfig episode, ResourcesPack pack)
    {
        foreach (var picture in new[] { episode.keyArtName, episode.wallPaperArtName }.Where(Lacks))
            yield return $"names the picture '{picture}', which doesn't exist";
        foreach (var level in episode.levels ?? [])
        {
            foreach (var code in Unknown(level.rewardItems, pack)) yield return $"gives '{code}' for the level {level.id}, which is no item";
            foreach (var goal in level.goals ?? [])
            {
                // Customers are found by the exact name of their picture in the pack, including
                // case.
                if (!Array.Exists(pack.clients, client => client.Name == goal.npc))
                    yield return $"has the customer '{goal.npc}' in the order {goal.id}, whom nobody knows";
                // An album chest is a valid reward but no item, so it is taken out before the
                // lookup. Targets aren't filtered, because an order can't ask for one.
                var rewards = (goal.rewardItems ?? []).Where(static reward => reward.s != ItemPack.ALBUM_CHEST);
                foreach (var code in Unknown([.. goal.targets ?? [], .. rewards], pack))
                    yield return $"names '{code}' in the order {goal.id}, which is no item";
            }
        }
    }

    /// <summary>
    /// Targets with an empty code are ignored, then at least one must remain and each must ask for
    /// 1 or more. A blank target beside one 'fr2' passes; a blank one alone fails, and so does
    /// 'fr2' with an amount of 0.
    /// </summary>
    static IEnumerable<string> FaultsOfOrders(LevelConfig level) => level.goals is not { Length: > 0 } ? [$"has no orders in the level {level.id}"]
        : from goal in level.goals
          let targets = (goal.targets ?? []).Where(static target => target.s.Length > 0)
          where !targets.Any() || targets.Any(static target => target.x < 1)
          select $"wants nothing in the order {goal.id}";

    static bool Lacks(string picture) => !Stage.Current.Pictures.Has(picture);

    /// <summary>
    /// Currencies are let through because they have no item object to find. Duplicates stay, so a
    /// code that is named twice is reported twice.
    /// </summary>
    static IEnumerable<string> Unknown(ItemPack[]? packs, ResourcesPack pack) =>
        (packs ?? []).Where(one => !one.IsItCurrency() && pack.GetItemObjectByCode(one.s) is null).Select(static one => one.s);
}
