using System.Globalization;
using Kestova.Game.Content;
using Kestova.Game.Social;

namespace Kestova.Game.App;

/// <summary>
/// Restarts the game inside the process, with a profile restored from the cloud or with the current one. After account deletion
/// it doesn't restart.
/// </summary>
public sealed class RemoteProfileApply : Component
{
    const string ActivityList = "ActivityInstancesManager.activityList";
    const string ActivitySave = "ProfileStorage_activity_save_key";

    protected override void Started() => Run(StartOver());

    static IEnumerator<Wait> StartOver()
    {
        Stage.Tweens.StopAll();
        Stage.Clock.Scale = 1;
        StaticSystems.ResetAll();
        Stage.Root.GetBelow<ApplicationLoader>()?.Node.Destroy();
        yield return Wait.NextFrame;

        if (RemoteSavesManager.remoteUserProfile is { } profile) ApplyProfile(profile);
        else if (RemoteSavesManager.forced)
        {
            Erase();
            yield break;
        }

        AnalyticsHub.Reset();
        if (DataStorage.GetString("BalanceSetManager.balanceSet", false, "") is { Length: > 0 } balance)
            AnalyticsHub.AddParameter("test_group_balance", balance);
        FlexValuesInitializator.Reset();
        yield return Wait.Seconds(1);
        Stage.Scenes.Load("Start");
    }

    static void ApplyProfile(RemoteUserProfile profile)
    {
        if (IsBeforeSideJobs(profile.appVersion))
        {
            ProfileStorage.sidejobs1_0WasReset = false;
            DataStorage.Save(false);
        }

        var isAnonymous = !(RemoteSavesManager.connectedFacebook || RemoteSavesManager.connectedGoogle || RemoteSavesManager.connectedVk);
        EventCloudSaveConflict.Send(isAnonymous, profile.userId);
        UserIdentifiers.ForcedSetUserId(profile.userId);
        var activities = RunningActivities();
        DataStorage.ApplySnapshot(profile.snapshot, replacesProfile: profile.isWhole);
        if (TextOf(ActivityList).Length == 0)
        {
            foreach (var (key, text) in activities) DataStorage.SetString(key, text, false);
        }

        UserIdentifiers.LoadUserId2();
        RemoteSavesManager.ConfirmTaken(profile);
        RemoteSavesManager.remoteUserProfile = null;
        if (ProfileStorage.languageCode is { } language) MergeLocalization.SelectLocale(language);
    }

    /// <summary>Whether a profile predates version 2.8, which added side jobs.</summary>
    static bool IsBeforeSideJobs(string version) =>
        version.Length >= 3 && double.TryParse(version[..3], NumberStyles.Any, CultureInfo.InvariantCulture, out var number) && number < 2.8;

    /// <summary>The activity data stored on this device, used for a profile that has none.</summary>
    static List<(string Key, string Text)> RunningActivities()
    {
        var list = TextOf(ActivityList);
        var saves = list.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static id => ActivitySave + id);
        return [.. saves.Prepend(ActivityList).Select(static key => (key, TextOf(key)))];
    }

    static string TextOf(string key) => DataStorage.GetString(key, false, "");

    /// <summary>
    /// Leaves nothing of the player on this device. What the local server and the test pages keep goes too; only the local store remembers
    /// what was bought, as a real one does.
    /// </summary>
    static void Erase()
    {
        RemoteSavesManager.forced = false;
        DataStorage.DeleteAll();
        UserIdentifiers.Reset();
        DataStorage.Save(true);
        Stage.Folders.DeleteAtEnd("settings.txt*", "log*.txt", "reports", "server", "offerwall.json*", "partner.json*");
        Stage.Application.Device.Quit();
    }
}
