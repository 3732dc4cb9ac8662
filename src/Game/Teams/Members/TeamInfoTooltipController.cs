using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Social.ISocialTeam;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>Asks for confirmation of what a leader or co-leader wants to do with a member, and then does it.</summary>
sealed class TeamInfoTooltipController(SocialController controller)
{
    delegate void Operation(ISocialUser actor, ISocialUser target, Action<Result>? complete);

    /// <summary>Tells the player when it isn't.</summary>
    public bool IsAvailable() => controller.CheckConnection();

    public void MakeCoLeader(ISocialUser target) =>
        Confirm(new("admin_user_coleader", "🎖️", target.userName), target, static team => team.Promote);

    public void DemoteCoLeader(ISocialUser target) =>
        Confirm(new("admin_user_demote", "🧢", target.userName), target, static team => team.Demote);

    /// <summary>Asks twice, since the member can't come back.</summary>
    public void Kick(ISocialUser target)
    {
        if (!CanKick(target))
        {
            Alert(AlertType.socialRemoveLeaderError);
            return;
        }

        controller.Ask(new("admin_user_remove", "🚪", target.userName), () =>
            Confirm(new("admin_user_remove2", "⚠️", target.userName, "remove", "cancel"), target, static team => team.Ban));
    }

    bool CanKick(ISocialUser target) =>
        controller.team is { } team && (team.GetUserRole(controller.socialUser) is Role.Leader || team.GetUserRole(target) is Role.Member);

    /// <summary>The player may have been removed while the question was open, so the team is looked up afterwards.</summary>
    void Confirm(TeamsQuestion question, ISocialUser target, Func<ISocialTeam, Operation> operation) => controller.Ask(question, () =>
    {
        if (controller is not { team: { } team, socialUser: { } player }) return;
        operation(team)(player, target, static result =>
        {
            if (!result.succeed) Alert(AlertType.socialGenericError);
        });
    });
}
