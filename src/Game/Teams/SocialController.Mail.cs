/*
 * Connects the mail feature to the social server. ConnectMail hands this controller over as the
 * mail server, through which the mailbox can sign in; once an account is taken, AttachMailbox
 * supplies the remote mailbox and loads the letters.
 */
using Kestova.Game.Mail;
using Kestova.Game.Social;

namespace Kestova.Game.Teams;

/// <summary>Gives the mailbox its server, for energy from team mates and for mailed rewards.</summary>
public sealed partial class SocialController : IMailServer
{
    bool IMailServer.isReachable => socialClient.isReachable;

    internal int EnergyLetters => Mail.Counter.numberOfEmailsWithEnergy;

    MailFeature Mail => Scene.Get<MailFeature>();

    /// <summary>
    /// A failed sign-in is passed on as null, without its reason.
    /// </summary>
    void IMailServer.SignIn(Action<ISocialClient?> complete) => Auth((result, _) => complete(result.succeed ? socialClient : null));

    internal void LoadLetters() => Mail.LoadLetters(useCache: false);

    void ConnectMail()
    {
        Mail.EnergyLimit = config.MailClaimCurrentEnergyLimit;
        Mail.TeamsOpenedForEnergy += static fromBoard =>
        {
            if (fromBoard) EventInteractsSocialAfter.SendEntranceToSocialEnergyGf();
            else EventInteractsSocialAfter.SendEntranceToSocialEnergyMs();
        };
        // Comes last, so that the limit and the listener are in place when the connection starts.
        Mail.Connect(this);
    }

    void AttachMailbox()
    {
        Mail.Mailbox.SetRemote(socialClient.mailbox);
        LoadLetters();
    }
}
