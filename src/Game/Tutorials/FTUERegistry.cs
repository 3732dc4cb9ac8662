/*
 * Turns the remote list of names into one set of bits, which Init rebuilds from nothing and
 * IsFTUEOn tests. Without a list, everything stays off.
 */
using Kestova.Game.Values;

namespace Kestova.Game.Tutorials;

/// <summary>Knows which tutorials are switched on.</summary>
public sealed class FTUERegistry
{
    public const string CONFIG_KEY = "ftue_registry";

    EnumFtue active;

    public void Init()
    {
        active = EnumFtue.None;
        if (FlexValues.GetObject<FTUERegistryData>(CONFIG_KEY, JsonUtil.SerializerMode.Fast) is not { ftueList: { } names })
        {
            DebugEx.LogError(LogModule.FTUE, "Active ftue list has no data.");
            return;
        }

        foreach (var name in names)
        {
            // The check by name comes first because Enum.Parse would also accept numbers such as
            // "8". Unknown names are logged and skipped, and duplicates change nothing.
            if (Enum.GetNames<EnumFtue>().Contains(name)) active |= Enum.Parse<EnumFtue>(name);
            else DebugEx.LogError(LogModule.FTUE, $"There is no suitable value for: {name}");
        }
    }

    public bool IsFTUEOn(EnumFtue ftue) => (active & ftue) != 0;

    internal void SwitchOff(EnumFtue ftue) => active &= ~ftue;
}

/// <summary>The remote value.</summary>
public sealed record FTUERegistryData
{
    public List<string>? ftueList;
}
