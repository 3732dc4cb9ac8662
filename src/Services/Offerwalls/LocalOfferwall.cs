/*
 * Simulates an offerwall whose requests wait for a later frame in Answer and then succeed or
 * throw. Credits and the day of the last task are kept in stored state, while readiness,
 * connection and user live in this object. Content must be requested before it is shown; showing
 * it pauses the game and hands ShowPage one callback to finish the task and one to close the page.
 */
namespace Kestova.Services;

/// <summary>Stands in for the offerwall: a test page with one task a day. How the page looks is up to <see cref="ShowPage"/>.</summary>
public sealed class LocalOfferwall : IOfferwallSdk
{
    public const int TaskCredits = 10;

    readonly StoredState<Account> account = new("offerwall.json");
    readonly HashSet<string> ready = [];

    public event Action<string>? ContentShown;

    public event Action<string>? ContentDismissed;

    public event Action<int>? EarnedCurrency;

    public Action<TestPage>? ShowPage { get; set; }

    /// <summary>Lets every request fail.</summary>
    public bool IsFailing { get; set; }

    public bool IsConnected { get; private set; }

    public bool? HasConsent { get; private set; }

    public string? UserId { get; private set; }

    static DateTime Today => Stage.Current.Clock.UtcNow.Date;

    public void SetPrivacy(bool isSubjectToGdpr, bool? hasConsent) => HasConsent = hasConsent;

    public async Task Connect()
    {
        await Answer();
        IsConnected = true;
        Log.Info("The offerwall is a local test page.");
    }

    public async Task SetUserId(string userId)
    {
        await Answer();
        UserId = userId;
    }

    public async Task RequestContent(string placement)
    {
        await Answer();
        ready.Add(placement);
    }

    public bool IsContentReady(string placement) => ready.Contains(placement);

    public void ShowContent(string placement)
    {
        // Removing is both the check and the use: showing the placement again does nothing until
        // RequestContent has added it anew.
        if (!ready.Remove(placement)) return;
        var application = Stage.Current.Application;
        application.Pause(true);
        ContentShown?.Invoke(placement);
        // A null action tells the page that today's task is done. The day is universal time and is
        // compared when the page opens. The closing callback resumes the application, so the page
        // has to call it.
        ShowPage?.Invoke(new(TestPageKind.Offerwall, account.Value.LastTask == Today ? null : FinishTask, () =>
        {
            ContentDismissed?.Invoke(placement);
            application.Pause(false);
        }));
    }

    public async Task<int> GetBalance()
    {
        await Answer();
        return account.Value.Credits;
    }

    public async Task<int> Spend(int credits)
    {
        await Answer();
        // Comes before the write, so a refused request leaves the balance alone: with 10 credits,
        // spending 15 throws and spending 10 returns 0.
        if (credits > account.Value.Credits) throw new IOException("There aren't that many credits.");
        account.Value = account.Value with { Credits = account.Value.Credits - credits };
        return account.Value.Credits;
    }

    /// <summary>Credits the player, as a task does that is finished outside of the game.</summary>
    public void Credit(int credits)
    {
        account.Value = account.Value with { Credits = account.Value.Credits + credits };
        EarnedCurrency?.Invoke(credits);
    }

    void FinishTask()
    {
        // Stored before the credits, so listeners to EarnedCurrency already find the task done.
        account.Value = account.Value with { LastTask = Today };
        Credit(TaskCredits);
    }

    async Task Answer()
    {
        await NetworkDelay.For(0);
        // Read after the wait, so a switch made while a request is pending still decides its
        // outcome.
        if (IsFailing) throw new IOException("The local offerwall was told to fail.");
    }

    sealed record Account
    {
        public int Credits { get; init; }

        public DateTime LastTask { get; init; }
    }
}
