using System.Text.Json;

namespace Kestova.LocalServer;

/// <summary>The teams that a new server begins with, and how their members behave.</summary>
/// <param name="Descriptions">The English descriptions by their keys among the game's texts, like the greetings and remarks.</param>
sealed record VillagerContent(
    VillagerContent.SeededTeam[] Teams,
    string[] Names,
    Dictionary<string, string> Descriptions,
    Dictionary<string, string> Greetings,
    Dictionary<string, string> Remarks,
    VillagerContent.Delays Minutes,
    int EnergyPerHelp,
    int HelpsPerRequest,
    int RequestCooldownHours)
{
    public static VillagerContent Load()
    {
        using var stream = typeof(VillagerContent).Assembly.GetManifestResourceStream("villagers.json")!;
        return JsonSerializer.Deserialize<VillagerContent>(stream, JsonSerializerOptions.Web)!;
    }

    public sealed record SeededTeam(string Name, string Logo, int Level, bool Open, int Members, string Description);

    /// <summary>Each is the least and the most minutes.</summary>
    /// <param name="HelpVillager">Long, so that players get their chance to help first.</param>
    public sealed record Delays(float[] Accept, float[] FirstHelp, float[] NextHelp, float[] HelpVillager, float[] Turn);
}
