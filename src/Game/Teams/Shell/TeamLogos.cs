namespace Kestova.Game.Teams;

/// <summary>The crests that teams choose from. Their names are stored on the server, so they may never change.</summary>
public static class TeamLogos
{
    public static IReadOnlyList<string> Names { get; } = [.. Enumerable.Range(1, 12).Select(static number => $"team_logo_{number:00}")];

    /// <summary>The name comes from other players; an unknown one gives the first logo.</summary>
    public static Sprite Load(string name) => Stage.Current.Pictures[Names.Contains(name) ? name : Names[0]];
}
