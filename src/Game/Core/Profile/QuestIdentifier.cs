using System.Text.Json.Serialization;

namespace Kestova.Game.Core;

/// <summary>Names the board that an activity is played on. Its full text ends the keys of all that is saved for it.</summary>
public sealed record QuestIdentifier
{
    public string configVersion = "";
    public string questStrID = "";

    [JsonIgnore]
    public string FullID => configVersion + questStrID;

    public override string ToString() => FullID;
}
