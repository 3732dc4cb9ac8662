using System.Text;
using System.Text.Json;
using Nakama;

namespace Kestova.Game.Social;

/// <summary>A team as the server describes it, in whichever of its three spellings it came.</summary>
/// <param name="Level">The server's description field, in which the game keeps the required level.</param>
sealed record GroupRecord(
    string Id, string Name, string? Level, string? Avatar, int Size, int Count, bool IsOpen, string? Language, string? Metadata)
{
    public static GroupRecord Of(IApiGroup group) =>
        new(group.Id, group.Name, group.Description, group.AvatarUrl, group.MaxCount, group.EdgeCount, group.Open, group.LangTag, group.Metadata);
}

/// <summary>From functions that answer with one team.</summary>
sealed record ApiGroupDataRPC(
    string id, string name, string? description, string? avatarUrl, int maxCount, int edgeCount, bool open, string? langTag,
    JsonElement? metadata)
{
    public GroupRecord ToRecord() => new(id, name, description, avatarUrl, maxCount, edgeCount, open, langTag, metadata?.GetRawText());
}

/// <summary>From functions that answer with a list.</summary>
/// <param name="metadata">The UTF-8 of its JSON.</param>
sealed record ApiGroupDataSql(
    string id, string name, string? description, string? avatar_url, int max_count, int edge_count, int state, string? lang_tag,
    List<byte>? metadata)
{
    public GroupRecord ToRecord() =>
        new(id, name, description, avatar_url, max_count, edge_count, state == 0, lang_tag, Encoding.UTF8.GetString([.. metadata ?? []]));
}

sealed class TeamMetadata
{
    public string group_id = "";
    public string description = "";
    public int score;
    public ISocialTeam.Activity activity;
    public List<string> bans = [];
    public List<string> declines = [];

    /// <summary>Names the description among the game's texts, for a team of villagers.</summary>
    public string descriptionKey = "";

    public static TeamMetadata Of(GroupRecord group)
    {
        try
        {
            return JsonUtil.Deserialize<TeamMetadata>(group.Metadata ?? "", JsonUtil.SerializerMode.Fast) ?? new();
        }
        catch (JsonException)
        {
            Log.Error("Broken Metadata teamId: " + group.Id);
            return new();
        }
    }
}
