using Kestova.Game.Values;

namespace Kestova.Game.Workshops;

/// <summary>The words from which the opponents' names are put together.</summary>
public sealed class WorkshopLeaderboardBotsNames
{
    /// <summary>After so many draws the lists are taken to be too short, and names are numbered.</summary>
    const int MaxDraws = 500;

    public string[] prefixes = [], suffixes = [], shortenedForms = [], userPrefixes = [], qualifiers = [], numbers = [];

    public static WorkshopLeaderboardBotsNames Read() => FlexValues.GetObject<WorkshopLeaderboardBotsNames>("workshop_leaderboard_names") ?? new();

    /// <summary>No two of them are the same.</summary>
    public List<string> GetNames(int namesAmount)
    {
        List<string> names = [];
        for (var draws = 0; names.Count < namesAmount; draws++)
        {
            var name = draws < MaxDraws ? GenerateName() : $"{GenerateName()}{draws}";
            if (name.Trim().Length > 0 && !names.Contains(name)) names.Add(name);
        }

        return names;
    }

    static string GetRandomValue(string[] list) => list.Length == 0 ? "" : list[Stage.Current.RandomSource.Range(0, list.Length)];

    string GenerateName()
    {
        string[][][] styles =
        [
            [prefixes], [prefixes, suffixes], [userPrefixes, numbers], [userPrefixes, suffixes, numbers],
            [qualifiers, [" "], prefixes, suffixes], [shortenedForms], [shortenedForms, numbers], [prefixes, suffixes, numbers],
        ];
        return string.Concat(styles[Stage.Current.RandomSource.Range(0, styles.Length)].Select(GetRandomValue));
    }
}
