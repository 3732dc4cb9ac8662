/*
 * Represents one player by a fixed user id and fills in the rest piece by piece: `Apply` takes the
 * name and metadata from an account record, `GetTeam` fetches the team and `GetEnergyRequest` the
 * stored request. `UpdateAccount` goes the other way and adopts the new name and level once the
 * server has accepted them. `Apply` and `GetEnergyRequest` log the failures they expect and keep
 * the old values, while `GetTeam` lets exceptions through to its caller.
 */
using System.Text.Json;
using Nakama;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Social;

public sealed class SocialUserNakama : ISocialUser
{
    readonly SocialClientNakama client;

    internal SocialUserNakama(SocialClientNakama client, string id) => (this.client, userId) = (client, id);

    public string userId { get; }

    public string userName { get; private set; } = "";

    public ISocialTeam? team { get; internal set; }

    /// <summary>
    /// Having no team gives null and passes. A player with the role Enrollee, Ban or Declined has
    /// `inTeam` true and may join all the same, so the two properties aren't opposites.
    /// </summary>
    public bool canJoinTeams => team?.GetUserRole(this) is null or ISocialTeam.Role.Enrollee or ISocialTeam.Role.Ban or ISocialTeam.Role.Declined;

    public bool inTeam => team is not null;

    public int level { get; private set; }

    public int helpsCount { get; private set; }

    public bool isComputer { get; private set; }

    public EnergyRequestData? energyRequest { get; private set; }

    internal void Apply(IApiUser record)
    {
        userName = string.IsNullOrEmpty(record.DisplayName) ? record.Username : record.DisplayName;
        // The three values are assigned together after the whole text has been read, so a
        // `JsonException` changes none of them, though the name above is already set. The JSON
        // text `null` resets them to 0, 0 and false.
        try
        {
            (level, helpsCount, isComputer) = JsonUtil.Deserialize<Metadata>(record.Metadata, JsonUtil.SerializerMode.Default) ?? new();
        }
        catch (JsonException exception)
        {
            Log.Error($"The metadata of the user {userId} is broken; level and helps stay as they were", exception);
        }
    }

    internal void SetEnergyRequest(EnergyRequestData request)
    {
        energyRequest = request;
        if (request.completed) EventEnergyEventHappens.SendRequestCompleted(request);
    }

    /// <summary>A failure leaves the request as it was; the server enforces the cooldown anyway.</summary>
    internal async Task GetEnergyRequest()
    {
        try
        {
            var id = new StorageObjectId { Collection = "energy", Key = "request", UserId = userId };
            var stored = await client.Client.ReadStorageObjectsAsync(client.Server.Required, [id]);
            // An entry that can't be parsed gives null and leaves the former request in place.
            foreach (var entry in stored.Objects) energyRequest = EnergyRequestData.Parse(entry.Value) ?? energyRequest;
        }
        catch (Exception exception) when (exception is ApiResponseException or HttpRequestException or OperationCanceledException)
        {
            Log.Info($"The player's energy request couldn't be read: {exception.Message}");
        }
    }

    internal async Task<Result> UpdateAccount(int newLevel, string? name)
    {
        // A null name is sent as null but kept here as an empty string.
        var response = await client.Call("update_user", new { name, level = newLevel, user_id = userId, fb = true });
        if (response.hasError)
        {
            Log.Error(response.message);
            return response.Result;
        }

        // For a player without a team the record is empty.
        var group = JsonUtil.Deserialize<ApiGroupDataRPC>(response.message, JsonUtil.SerializerMode.Default);
        if (group is { id.Length: > 0 }) client.UpdateMetadata(group.ToRecord());
        (userName, level) = (name ?? "", newLevel);
        return Result.Success;
    }

    internal async Task<(Result, ISocialTeam?)> GetTeam()
    {
        var listed = await client.Client.ListUserGroupsAsync(client.Server.Required, userId, state: null, limit: 2, cursor: null);
        foreach (var entry in listed.UserGroups) team = client.GetTeam(GroupRecord.Of(entry.Group));
        return (Result.Success, team);
    }

    /// <summary>
    /// The order of the parameters must match the tuple in `Apply`: level and helps are both
    /// numbers, so swapping them would compile and mix them up.
    /// </summary>
    sealed record Metadata(int level = 0, int helps = 0, bool computer = false);
}
