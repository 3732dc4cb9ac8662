/*
 * Decides whether a reported reward is due and hands it to the chest screen. The link reward
 * arrives as a notice from the game server, with an action that claims it there; milestones arrive
 * as grants from the partner's SDK. Both end in Pay, together with the callback that records them
 * as paid, and that record is what stops a repeated report.
 */
using System.Globalization;
using Kestova.Game.Economy;
using Kestova.Services;

namespace Kestova.Ads;

/// <summary>Pays the link reward and each milestone once, however often they are reported.</summary>
public sealed partial class Almedia
{
    static RewardOrigin Origin => new(EnumCurrencySourceType.Almedia, EnumCurrencySource.Almedia);

    IEnumerator<Wait> LookForLinkReward()
    {
        yield return Wait.RealSeconds(DELAY_NOTIFICATION_CHECK);
        if (!save.IsRewarded()) _ = server!.CheckNotificationList();
    }

    /// <summary>Without a configured reward the notification stays on the server until there is one.</summary>
    void RewardReadyHandler(Action claim)
    {
        // A reward that is already paid still gets its claim, since an earlier claim may have
        // failed and left the notice on the server.
        if (!save.IsRewarded())
        {
            if (config.LinkReward is not { } reward) return;
            Pay([reward], save.SetRewardedState);
        }

        claim();
    }

    void InGameRewardGrantRequestedHandler(PartnerGrant grant)
    {
        if (save.IsGrantRewarded(grant.Id)) return;
        if (FindFault(grant) is { } fault)
        {
            Log.Error($"[Almedia] Grant {grant.Id} skipped: {fault}.");
            return;
        }

        // FindFault has ruled out an unknown install date and an unreadable timestamp, so both
        // sides of this comparison have a value.
        if (IsGrantIssuedBeforeInstall(grant))
        {
            Log.Info($"[Almedia] Grant {grant.Id} skipped: issued {grant.Timestamp} before the install date {Selvane.installDateUtc:O}.");
            return;
        }

        var rewards = config.earn_tab!.rewards!;
        Pay(rewards, () => save.SetGrantRewarded(grant.Id));
        AnalyticsHub.SendEvent(new("almedia_milestone_reached")
        {
            data = { ["offer_id"] = grant.Id, ["rewards"] = string.Join(",", rewards.Select(static reward => $"{reward.s}:{reward.x}")) },
        });
    }

    /// <summary>
    /// The first fault found is the one logged. A null result is also what lets the handler use the
    /// configured rewards without another check.
    /// </summary>
    string? FindFault(PartnerGrant grant) =>
        grant.Id.Length == 0 ? "grant id is empty"
        : Selvane.installDateUtc is null ? "install date is unknown"
        : TimeOf(grant) is null ? $"timestamp '{grant.Timestamp}' cannot be parsed"
        : config.earn_tab?.rewards is null or [] ? "earn_tab.rewards is not configured"
        : null;

    /// <summary>
    /// If either time is missing, the comparison is false, so this can't stand in for FindFault.
    /// </summary>
    static bool IsGrantIssuedBeforeInstall(PartnerGrant grant) => TimeOf(grant) < Selvane.installDateUtc;

    /// <summary>
    /// A timestamp without an offset is read as UTC: 10:00 stays 10:00, while 10:00+02:00 becomes
    /// 08:00.
    /// </summary>
    static DateTime? TimeOf(PartnerGrant grant) =>
        DateTimeOffset.TryParse(grant.Timestamp, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time) ? time.UtcDateTime : null;

    /// <summary>The chest screen shows one payment after the other.</summary>
    void Pay(List<ItemPack> rewards, Action markPaid)
    {
        // The popups are hidden first, so neither stays open when the chest screen takes over.
        popup?.Hide();
        earnTabPopup?.Hide();
        Scene.ChestScreen.Give(ChestClaimType.IAP, rewards, Origin, markPaid);
    }
}
