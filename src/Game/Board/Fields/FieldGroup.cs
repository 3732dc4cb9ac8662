using System.Globalization;
using System.Text.Json.Serialization;
using Kestova.Game.Config;
using Kestova.Game.Workshops;

namespace Kestova.Game.Board;

/// <summary>Identifies a board. Its string form is the suffix of all keys saved for that board, so it must never change.</summary>
public readonly struct FieldGroup : IEquatable<FieldGroup>
{
    public const int FIELD_TYPE_UNKNOWN = 0;
    public const int FIELD_TYPE_COMMON = 1;
    public const int FIELD_TYPE_SEASONS = 2;
    public const int FIELD_TYPE_SIDEJOBS = 3;
    public const int FIELD_TYPE_WORKSHOPS = 4;

    const string NoBalance = "None";

    /// <summary>The type names, indexed by type number.</summary>
    static readonly string[] typeNames = ["unknown", "common", "seasons", "sidejobs", "workshops"];

    public FieldGroup(int type, int subtype, string? fieldBalance) => data = new() { type = type, subtype = subtype, fieldBalance = fieldBalance };

    /// <summary>Parses the named form. Unknown names are logged and become 0.</summary>
    /// <param name="fieldBalance">Wins over the balance in the data, unless it is empty.</param>
    public FieldGroup(RemoteFieldGroupData data, string? fieldBalance = null)
    {
        var type = Array.IndexOf(typeNames, data.type);
        if (type < 0)
        {
            Report($"Unknown field type {data.type}");
            this.data = new() { fieldBalance = "" };
            return;
        }

        this.data = new()
        {
            type = type,
            subtype = ParseSubtype(type, data.subtype),
            fieldBalance = string.IsNullOrEmpty(fieldBalance) ? data.balance : fieldBalance,
        };
    }

    [JsonInclude] public FieldGroupData data { get; init; }

    [JsonIgnore] public int Type => data.type;

    /// <summary>Which board of that type: the season's index, the kind of side job, the workshop's index.</summary>
    [JsonIgnore] public int Subtype => data.subtype;

    /// <summary>The balance set that applies to this board.</summary>
    [JsonIgnore] public string? fieldBalance => data.fieldBalance;

    [JsonIgnore]
    public bool IsHolidaySidejob => Type is FIELD_TYPE_SIDEJOBS && (SideJobsTypes)Subtype is >= SideJobsTypes.sidejobNewYear and <= SideJobsTypes.sidejobEaster;

    public static FieldGroup CreateCommon() => new(FIELD_TYPE_COMMON, 0, NoBalance);

    public static FieldGroup CreateSeasons(int subtype) => new(FIELD_TYPE_SEASONS, subtype, NoBalance);

    public static FieldGroup CreateSidejob(SideJobsTypes sideJobsType) => new(FIELD_TYPE_SIDEJOBS, (int)sideJobsType, "");

    public static FieldGroup CreateWorkshop(int workshopIdx) => new(FIELD_TYPE_WORKSHOPS, workshopIdx, "");

    /// <summary>The season in which an episode lies, counted from 0 over all seasons. Episodes to come are guessed.</summary>
    public static int GetSeasonByEpisode(int episode) => Find(episode).Season is >= 0 and var season ? season : episode switch
    {
        < 10 => 0,
        < 19 => 1,
        < 30 => 2,
        _ => 3,
    };

    /// <summary>The index within its season of an episode numbered from 1; -1 for an unreleased episode.</summary>
    public static int GetEpisodeIndexInSeason(int episode) => Find(episode - 1).Index;

    /// <summary>The type's name.</summary>
    public string GetTypeStr() => typeNames[Type >= 0 && Type < typeNames.Length ? Type : FIELD_TYPE_UNKNOWN];

    /// <summary>The name of the side job or workshop; empty for all other boards.</summary>
    public string GetSubtypeStr() => Type switch
    {
        FIELD_TYPE_SIDEJOBS => ((SideJobsTypes)Subtype).ToString(),
        FIELD_TYPE_WORKSHOPS => WorkshopConfig.GetTitleByIdx(Subtype),
        _ => "",
    };

    /// <summary>Whether both name the same board, whatever its balance.</summary>
    public static bool operator ==(FieldGroup left, FieldGroup right) => left.Type == right.Type && left.Subtype == right.Subtype;

    public static bool operator !=(FieldGroup left, FieldGroup right) => !(left == right);

    /// <summary>Unlike ==, also compares the balance.</summary>
    public bool Equals(FieldGroup other) => data == other.data;

    public override bool Equals(object? obj) => obj is FieldGroup other && Equals(other);

    public override int GetHashCode() => data.GetHashCode();

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Type}{Subtype}");

    static (int Season, int Index) Find(int episode)
    {
        var counts = ResourcesPack.instance.EpisodeCounts;
        for (var season = 0; season < counts.Count; season++)
        {
            if (episode < counts[season]) return (season, episode);
            episode -= counts[season];
        }

        return (-1, -1);
    }

    static int ParseSubtype(int type, string text)
    {
        switch (type)
        {
            case FIELD_TYPE_SIDEJOBS:
                if (Enum.TryParse<SideJobsTypes>(text, out var sideJob)) return (int)sideJob;
                Report($"Failed to parse sidejob subtype from string {text}");
                return 0;
            case FIELD_TYPE_WORKSHOPS:
                // Built-in fields are read before the titles are known, so they give the index.
                if (int.TryParse(text, CultureInfo.InvariantCulture, out var workshop)) return workshop;
                if (WorkshopConfig.TryGetIdxByTitle(text, out workshop)) return workshop;
                Report($"Failed to parse workshop subtype from string {text}");
                return 0;
            case FIELD_TYPE_COMMON or FIELD_TYPE_SEASONS:
                return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
            default:
                return 0;
        }
    }

    static void Report(string message) => DebugEx.LogException(LogModule.Configs, new InfoException(message));
}

/// <summary>The serialized form of a <see cref="FieldGroup"/>.</summary>
public record struct FieldGroupData
{
    public int type;
    public int subtype;
    public string? fieldBalance;
}
