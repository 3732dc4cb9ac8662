/*
 * Looks up a chain's colour by its name in a fixed table, and falls back to one golden tone for
 * names that aren't listed.
 */
namespace Kestova.Game.Ui;

/// <summary>The colour of each chain's merge effect.</summary>
public static class ChainColors
{
    static readonly Color golden = "#FFB52E";

    static readonly Dictionary<string, Color> colors = new()
    {
        ["fridge"] = "#C98446",
        ["vegetable"] = "#55B82E",
        ["flower"] = "#FF6FA5",
        ["toaster"] = "#EF6A3B",
        ["pottery"] = "#D9824A",
        ["chestClassic"] = "#F59A1B",
        ["stimulusChest"] = "#B57BFF",
        ["xp"] = "#2FA8F5",
        ["gems"] = "#3FC6E8",
        ["energygenerator"] = "#FFD21F",
        ["genCharge"] = "#7CCBFF",
        ["boosterrecharge"] = "#FFC21F",
        ["boosterspeedup"] = "#8E7BFF",
    };

    /// <summary>
    /// Keys match by exact case: "gems" gives its blue, while "Gems" gets the golden fallback.
    /// </summary>
    public static Color Of(string chainName) => colors.GetValueOrDefault(chainName, golden);
}
