using Kestova.Game.Progress;
using Kestova.Game.Values;

namespace Kestova.Game.Platform;

/// <summary>Sets up the consent platforms at start-up, and waits for the player's decision where one is needed.</summary>
public static class ConsentInitializer
{
    public static void InstallPlatforms()
    {
        var popup = new ConsentPlatformDefault(static silent => Stage.Current.Root.Add(UIConsentPopup.Build(silent)));
        if (Outside.Services.ConsentForm is { } form) GDPR.Init(new ConsentPlatformGoogleCmp(form), popup);
        else GDPR.Init(popup);
    }

    /// <summary>Takes no frame for a player who has decided before.</summary>
    public static IEnumerator<Wait> Initialize()
    {
        DebugEx.Log(LogModule.ApplicationLoader, $"### GDPR.state is {GDPR.state}");
        var isChecked = false;
        Check(() => isChecked = true);
        if (!IsOver()) yield return Wait.Until(IsOver);

        bool IsOver() => isChecked && GDPR.state is not GDPR.State.None;
    }

    /// <summary>The main scene's own check, which leaves the first level alone unless remote values say otherwise.</summary>
    public static void CheckAtStart()
    {
        var isDue = GDPR.GDPROnAppStart || GameState.CurrentLevel is { levelNum: >= 2 };
        if (isDue && !ProfileStorage.appTrackingCloseWasSended) Check(static () => { });
    }

    /// <summary>Asks an undecided player, and under the remote switch also one who has refused.</summary>
    public static void Check(Action completed)
    {
        if (GDPR.state is GDPR.State.Declined && FlexValues.GetBool("cmp_decline_test", false)) GDPR.ShowDialog(completed);
        else GDPR.Check(completed);
    }
}
