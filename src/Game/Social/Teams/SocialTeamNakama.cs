/*
 * Holds one team as the server last reported it: a group record, replaced as a whole, beside
 * metadata parsed out of it. `Apply` takes in a record with its metadata and required level,
 * `ApplyMetadata` the metadata alone. `Refresh` looks the team up, hands what it finds to the
 * client's `GetTeam` and then loads the members. `Update` and `UpdateActivity` change the local
 * copy only after the server has accepted the call.
 */
using System.Globalization;
using Kestova.Game.Content;
using Nakama;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Social;

/// <summary>What the client knows of a team, and the editing of it.</summary>
public sealed partial class SocialTeamNakama : ISocialTeam
{
    readonly SocialClientNakama client;

    GroupRecord group;
    TeamMetadata metadata = new();

    internal SocialTeamNakama(SocialClientNakama client, GroupRecord group) => (this.client, this.group) = (client, group);

    public string id => group.Id;

    public string name => group.Name;

    public string langTag => group.Language ?? "";

    public string avatar => group.Avatar ?? "";

    /// <summary>
    /// An empty member list counts as not loaded, and the record's number stands in: a record that
    /// says 12 gives 12 until, say, 3 users are there, which gives 3. `score` follows the same
    /// rule.
    /// </summary>
    public int count => users.Count > 0 ? users.Count : group.Count;

    public int size => group.Size;

    public int score => users.Count > 0 ? users.Sum(static user => user.level) : metadata.score;

    public int levelRequired { get; private set; }

    public string description => MergeLocalization.ContainsLocalizationKey(metadata.descriptionKey)
        ? MergeLocalization.GetLocalization(metadata.descriptionKey)
        : metadata.description;

    public ISocialTeam.Activity activity => metadata.activity;

    public bool isPrivate => !group.IsOpen;

    public bool hasVillagers => metadata.descriptionKey != "";

    public void Refresh(Action<Result>? complete) => client.MakeRequest(complete, async () =>
    {
        foreach (var found in await FindRecords()) client.GetTeam(GroupRecord.Of(found));
        await LoadMembers();
        return Result.Success;
    });

    public void Update(
        string teamName, string teamDescription, string teamAvatar, int level, bool openedTeam, int teamSize, Action<Result>? complete) =>
        client.MakeRequest(complete, async () =>
        {
            var response = await client.Call("update_group", new
            {
                group_id = id,
                name = teamName,
                level,
                description = teamDescription,
                lang = langTag,
                open = openedTeam,
                avatar = teamAvatar,
                size = teamSize,
            });
            // Leaves before any local change, so a refused edit keeps the old values.
            if (response.hasError) return new(ResultCode.FailureServer);

            // Must be worked out before `group` is replaced, because `isPrivate` reads it:
            // afterwards a team that has just been opened would no longer look private, and its
            // members wouldn't be reloaded.
            var admitsEnrollees = isPrivate && openedTeam;
            // The description key is cleared along with this, since `description` prefers the
            // localized text of a known key to what the leader has typed.
            group = group with { Name = teamName, Avatar = teamAvatar, IsOpen = openedTeam, Size = teamSize };
            (levelRequired, metadata.description, metadata.descriptionKey) = (level, teamDescription, "");
            if (admitsEnrollees) await ReloadMembers(triggerUpdateEvent: true);
            return Result.Success;
        });

    internal void Apply(GroupRecord record)
    {
        group = record;
        ApplyMetadata(record);
        // On failure, null included, `TryParse` puts 0 into `level`, so the assignment below needs
        // no branch.
        var isNumber = int.TryParse(record.Level, CultureInfo.InvariantCulture, out var level);
        if (!isNumber) Log.Warning($"The team {id} names no required level; it counts as 0.");
        levelRequired = level;
    }

    internal void ApplyMetadata(GroupRecord record) => metadata = TeamMetadata.Of(record);

    internal async Task<Result> UpdateActivity(ISocialTeam.Activity value)
    {
        var response = await client.Call("update_group_activity", new TeamMetadata { group_id = id, activity = value });
        if (!response.hasError) metadata.activity = value;
        return response.Result;
    }

    /// <summary>The player's own team is found also when its leader has given it another name.</summary>
    async Task<IEnumerable<IApiGroup>> FindRecords()
    {
        var (library, session) = (client.Client, client.Server.Required);
        // The lookup by user id works only for a player who holds this very team object and is
        // neither banned nor declined. Otherwise the search goes by the last known name and takes
        // one group at most.
        if (client.user is not { } player || player.team != this || GetUserRole(player) is ISocialTeam.Role.Ban or ISocialTeam.Role.Declined)
        {
            return (await library.ListGroupsAsync(session, name, limit: 1)).Groups;
        }

        return (await library.ListUserGroupsAsync(session, player.userId, state: null, limit: 2, cursor: null)).UserGroups.Select(static entry => entry.Group);
    }
}
