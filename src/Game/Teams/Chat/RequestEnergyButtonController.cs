using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>Decides whether the player may ask the team for energy, and asks.</summary>
sealed class RequestEnergyButtonController(SocialController controller)
{
    bool requestInProgress;

    public enum EnergyRequestState
    {
        /// <summary>There is no chat to post the request in.</summary>
        unknown,
        canSend,
        cooldown,
        mailboxIsFull,
    }

    /// <summary>It follows from the request that the server keeps, so it holds after a restart and on another device.</summary>
    public TimeSpan CooldownLeft => controller.socialUser?.energyRequest is { } last && !last.dateReceived.IsFromWrongClock()
        ? last.dateReceived.AddSeconds(last.cooldownSeconds) - Stage.Current.Clock.Now
        : TimeSpan.Zero;

    public EnergyRequestState requestState =>
        !controller.chat.IsLive ? EnergyRequestState.unknown
        : CooldownLeft > TimeSpan.Zero ? EnergyRequestState.cooldown
        : controller.EnergyLetters >= controller.config.MailLimit ? EnergyRequestState.mailboxIsFull
        : EnergyRequestState.canSend;

    /// <param name="answered">Called when the server has answered; not for a refusal here.</param>
    public void Request(Action answered)
    {
        if (requestInProgress) return;
        if (requestState is not EnergyRequestState.canSend)
        {
            Refuse();
            return;
        }

        requestInProgress = true;
        controller.RequestEnergy(result =>
        {
            requestInProgress = false;
            answered();
            if (result.succeed)
            {
                controller.chat.ScrollToNewest();
                return;
            }

            Refuse();
            controller.LoadLetters();
        });
    }

    void Refuse() => Alert(requestState switch
    {
        EnergyRequestState.cooldown => AlertType.socialRequestCooldown,
        EnergyRequestState.mailboxIsFull => AlertType.socialMailBoxFull,
        _ => AlertType.socialGenericError,
    });
}
