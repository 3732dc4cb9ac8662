/*
 * Shows one alert during loading if the settings hold a recovery record, and lets the start go on
 * at once if they don't. ShowIfNeeded takes the record, and Show picks the text and returns the
 * alert's steps to wait for.
 */
using System.Globalization;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>Tells the player that their save was damaged, and what the game goes on with.</summary>
public static class DamagedSaveNotice
{
    public static IEnumerator<Wait> ShowIfNeeded()
    {
        if (Stage.Current.Settings.TakeRecovery() is not { } recovery) yield break;
        yield return Wait.For(Show(LoadingScreenPlayerID.instance?.Node ?? Stage.Current.Root, recovery));
    }

    public static IEnumerator<Wait> Show(Node parent, Recovery recovery)
    {
        var text = recovery.RestoredFrom is { } time
            ? MergeLocalization.Localized("ui_damaged_save_restored", Format(time), ProfileStorage.numLevels)
            : MergeLocalization.Localized("ui_damaged_save_lost");
        var title = MergeLocalization.Localized("ui_damaged_save_header");
        return StartAlert.Show(parent, "Damaged save", title, "🩹", text, MergeLocalization.Localized("ui_continue"));
    }

    /// <summary>
    /// Turns the UTC time of the restored save into the player's zone: 22:30 UTC reads 00:30 of the
    /// next day at UTC+2.
    /// </summary>
    static string Format(DateTime utc) =>
        TimeZoneInfo.ConvertTimeFromUtc(utc, Stage.Current.Clock.Zone).ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
}
