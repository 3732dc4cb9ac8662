using System.Text.Json.Serialization;

namespace Kestova.Game.Core;

/// <summary>Identifies an activity's board. <see cref="FullID"/> is the suffix of all keys saved for it.</summary>
public sealed record QuestIdentifier
{
    public string configVersion = "";
    public string questStrID = "";

    [JsonIgnore]
    public string FullID => configVersion + questStrID;

    public override string ToString() => FullID;
}
