/*
 * Simulates a partner around a stored account that remembers the linked id and the last grant.
 * Initialize comes first: it sets the id that linking reports and, in a later frame, the status
 * that decides which screens Show opens. Finishing a task only stores a grant; each
 * FetchNotifications raises the stored one again, so listeners must recognise repeats by id.
 */
using System.Globalization;
using Kestova.LocalServer;

namespace Kestova.Services;

/// <summary>Stands in for the partner: linking tells the local game server, and a linked player finds one test task a day.</summary>
public sealed class LocalPartnerLink(InProcessServer server) : IPartnerLink
{
    readonly StoredState<Account> account = new("partner.json");
    string accountId = "";

    public event Action<PartnerStatus>? StatusChanged;

    public event Action? LinkCompleted;

    public event Action<PartnerScreen>? ScreenPresented;

    public event Action<PartnerScreen>? ScreenDismissed;

    public event Action<PartnerGrant>? RewardGranted;

    public Action<TestPage>? ShowPage { get; set; }

    /// <summary>What a player is who hasn't linked; <see cref="PartnerStatus.NotInitialized"/> plays a partner that never answers.</summary>
    public PartnerStatus UnlinkedStatus { get; init; } = PartnerStatus.Eligible;

    public PartnerStatus Status { get; private set; }

    /// <summary>
    /// The same text all through a universal day, which is what limits the task to one a day. The
    /// inner quotes keep the letters of the prefix from being read as format specifiers.
    /// </summary>
    static string TodaysGrantId => Stage.Current.Clock.UtcNow.ToString("'test-'yyyy-MM-dd", CultureInfo.InvariantCulture);

    public bool CanShow(PartnerScreen screen) => Status == (screen is PartnerScreen.Linking ? PartnerStatus.Eligible : PartnerStatus.Linked);

    public async void Initialize(string accountId)
    {
        this.accountId = accountId;
        await NetworkDelay.For(0);
        // A stored link counts only for the id it was made with; another account starts with the
        // unlinked status.
        SetStatus(account.Value.LinkedId == accountId ? PartnerStatus.Linked : UnlinkedStatus);
    }

    public void Show(PartnerScreen screen)
    {
        if (!CanShow(screen)) return;
        ScreenPresented?.Invoke(screen);
        ShowPage?.Invoke(screen is PartnerScreen.Linking
            ? new(TestPageKind.Linking, Link, Close)
            : new(TestPageKind.PartnerTask, account.Value.LastGrant?.Id == TodaysGrantId ? null : FinishTask, Close));

        void Close() => ScreenDismissed?.Invoke(screen);
    }

    public async void FetchNotifications()
    {
        await NetworkDelay.For(0);
        if (account.Value.LastGrant is { } grant) Deliver(grant);
    }

    public void Deliver(PartnerGrant grant) => RewardGranted?.Invoke(grant);

    void Link()
    {
        // The server is told first, so if that throws, neither the stored link nor the status
        // changes. LinkCompleted comes last, when Status already reads Linked.
        server.Backend.Game.Change(world => PartnerFunctions.ReportLink(world, accountId));
        account.Value = account.Value with { LinkedId = accountId };
        SetStatus(PartnerStatus.Linked);
        LinkCompleted?.Invoke();
    }

    /// <summary>
    /// Replaces the previous grant, so only the newest can be fetched.
    /// </summary>
    void FinishTask() =>
        account.Value = account.Value with { LastGrant = new(TodaysGrantId, Stage.Current.Clock.UtcNow.ToString("O", CultureInfo.InvariantCulture)) };

    void SetStatus(PartnerStatus status)
    {
        Status = status;
        StatusChanged?.Invoke(status);
    }

    sealed record Account
    {
        public string? LinkedId { get; init; }

        public PartnerGrant? LastGrant { get; init; }
    }
}
