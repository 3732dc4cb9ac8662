/*
 * Gets consent through an outside service's form. ShowDialog awaits Obtain; success goes through
 * GDPR.ForcedAccept, which calls Accept here to store the answer, while failure clears active, so
 * that GDPR.consentPlatform picks the next active platform.
 */
using Kestova.Services;

namespace Kestova.Game.Platform;

/// <summary>Asks through the form of an outside consent service, and steps back when that has nothing to ask.</summary>
public sealed class ConsentPlatformGoogleCmp : IConsentPlatform
{
    const string StateKey = "ConsentPlatformGoogleCmp.state";

    readonly IConsentForm form;

    public ConsentPlatformGoogleCmp(IConsentForm form)
    {
        this.form = form;
        state = (GDPR.State)DataStorage.GetInt(StateKey, true, 0);
        // Without a connection only a stored acceptance keeps this platform active; None or
        // Declined leaves the question to another.
        active = ApplicationValues.internetAvailable || state is GDPR.State.Accepted;
    }

    public string name => "google";

    public bool applicable => true;

    public bool active { get; private set; }

    public GDPR.State state { get; private set; }

    public void Accept() => Store(GDPR.State.Accepted);

    public void Decline() => Store(GDPR.State.Declined);

    public async void ShowDialog(bool silent, Action shown, Action showFailed)
    {
        // Once active is false, the && skips Obtain, so a failed platform doesn't ask again in
        // this run.
        active = active && await Obtain();
        // Comes before the callback, so that whoever continues there already reads the accepted
        // state.
        if (active) GDPR.ForcedAccept(silent, this);
        (active ? shown : showFailed)();
    }

    async Task<bool> Obtain()
    {
        var step = "Update";
        try
        {
            var status = await form.Update(isUnderAge: false);
            Log.Info($"### GoogleCmp Consent Status = {status}");
            step = "Form";
            if (status is ConsentStatus.Required) await form.ShowIfRequired();
            return status is ConsentStatus.Required or ConsentStatus.Obtained;
        }
        catch (IOException exception)
        {
            Log.Warning($"### GoogleCmp {step} Error: {exception.Message}");
            return false;
        }
    }

    void Store(GDPR.State decided)
    {
        state = decided;
        // Saved as the enum's number (None 0, Accepted 1, Declined 2), so renumbering GDPR.State
        // would change what stored answers mean.
        DataStorage.SetInt(StateKey, (int)decided, true);
        DataStorage.Save(true);
    }
}
