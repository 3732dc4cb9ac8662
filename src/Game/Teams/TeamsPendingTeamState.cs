using Kestova.Game.Social;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Teams;

/// <summary>The private team that the player has asked to join. It is stored, so that a refusal is shown also after a restart.</summary>
sealed class TeamsPendingTeamState(Action<string, Action<Result, ISocialTeam?>> getTeamData)
{
    const string TEAM_NAME_STORAGE_KEY = "TeamsPendingTeamState.team_name", TEAM_ID_STORAGE_KEY = "TeamsPendingTeamState.team_id";

    public event Action? Changed;

    public ISocialTeam? CurrentTeam { get; private set; }

    public void SetPendingTeam(ISocialTeam? team)
    {
        Store(team);
        Changed.Raise();
    }

    /// <summary>Forgets a request whose refusal the player has seen, and leaves its card where it is.</summary>
    public void DeclinedMessageAppearance() => Store(null);

    /// <param name="force">Asks the server even when the team is known.</param>
    public void CheckForPendingTeam(bool force)
    {
        if (CurrentTeam is not null && !force) return;
        if (DataStorage.GetString(TEAM_NAME_STORAGE_KEY, deviceSpecific: false, null) is not { Length: > 0 } name) return;

        getTeamData(name, (_, found) =>
        {
            if (found is not null && found.id == DataStorage.GetString(TEAM_ID_STORAGE_KEY, deviceSpecific: false, null)) SetPendingTeam(found);
        });
    }

    void Store(ISocialTeam? team)
    {
        CurrentTeam = team;
        DataStorage.SetString(TEAM_NAME_STORAGE_KEY, team?.name, deviceSpecific: false);
        DataStorage.SetString(TEAM_ID_STORAGE_KEY, team?.id, deviceSpecific: false);
    }
}
