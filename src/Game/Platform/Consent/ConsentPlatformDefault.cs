namespace Kestova.Game.Platform;

/// <summary>The game's own consent popup, shown where the law may demand consent.</summary>
public sealed class ConsentPlatformDefault : IConsentPlatform
{
    public const string StateKey = "ConsentPlatformDefault.state";
    const string AutoAcceptKey = "ConsentPlatformDefault.auto_accept";

    /// <summary>A key of its own, since old versions have stored "declined" under the other one for players who never chose.</summary>
    const string RefusalKey = "ConsentPlatformDefault.declined";

    readonly Action<bool> showDialog;

    /// <param name="showDialog">Shows the popup; it gets whether an acceptance goes unreported.</param>
    public ConsentPlatformDefault(Action<bool> showDialog)
    {
        this.showDialog = showDialog;
        if (DataStorage.GetBool(RefusalKey, true, false)) state = GDPR.State.Declined;
        else if (DataStorage.GetInt(StateKey, true, 0) == (int)GDPR.State.Accepted) state = GDPR.State.Accepted;
        GDPR.onConsentStateChanged += Follow;
    }

    public string name => "default";

    public bool applicable => true;

    public bool active => true;

    public GDPR.State state { get; private set; }

    public void Accept() => Store(GDPR.State.Accepted);

    public void Decline() => Store(GDPR.State.Declined);

    public void ShowDialog(bool silent, Action shown, Action showFailed)
    {
        // A refusal is questioned only by GDPR.ShowDialog, and never overturned without the player.
        if (state is GDPR.State.Accepted || state is GDPR.State.Declined && !silent) shown();
        else if (state is GDPR.State.Declined) Ask(true);
        else ConsentRegion.IsConsentNeeded(Ask);

        void Ask(bool isNeeded)
        {
            try
            {
                if (isNeeded) showDialog(silent);
                else AcceptUnasked();
            }
            catch (Exception exception)
            {
                Log.Error("The consent popup can't be shown", exception);
                showFailed();
                return;
            }

            shown();
        }
    }

    void AcceptUnasked()
    {
        DataStorage.SetBool(AutoAcceptKey, true, true);
        GDPR.ForcedAccept(silent: true, this);
    }

    /// <summary>Records a decision made through another platform, for the starts at which that one can't be reached.</summary>
    void Follow(GDPR.State decided)
    {
        if (decided != state) Store(decided);
    }

    void Store(GDPR.State decided)
    {
        state = decided;
        DataStorage.SetInt(StateKey, decided is GDPR.State.Accepted ? 1 : 0, true);
        DataStorage.SetBool(RefusalKey, decided is GDPR.State.Declined, true);
        DataStorage.Save(true);
    }
}
