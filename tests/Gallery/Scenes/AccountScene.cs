/*
 * Drives the real game, at level 2 and with a local sign-in, to its account windows. The helpers
 * build on each other: TapInSettings opens the settings and then taps, and the confirmation
 * exhibit goes on from the window of ShowConflict. Opening and tapping are each followed by a wait
 * of one second, so that the next step finds its window in place.
 */
using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Platform;
using Kestova.Game.Screens;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Gallery;

/// <summary>Signing in, choosing between two saves, and deleting the account.</summary>
static class AccountScene
{
    public static Exhibit[] Exhibits =>
    [
        Exhibit.InGame("Settings with sign-in", Setup(cancels: false), OpenSettings),
        Exhibit.InGame("Settings without consent", Setup(cancels: false), static host =>
        {
            // Consent is declined before the settings open, so that they come up without it.
            GDPR.Decline(GDPR.consentPlatform);
            OpenSettings(host);
        }),
        Exhibit.InGame("Sign-in asks for consent", Setup(cancels: false), static host =>
        {
            GDPR.Decline(GDPR.consentPlatform);
            TapInSettings(host, "ui_settings_social_button_google");
        }),
        Exhibit.InGame("Sign-in failed", Setup(cancels: true), static host => TapInSettings(host, "ui_settings_social_button_google")),
        Exhibit.InGame("Delete account", Setup(cancels: false), static host => TapInSettings(host, "ui_popup_account_deletion_header")),
        Exhibit.InGame("Save conflict", Setup(cancels: false), ShowConflict),
        Exhibit.InGame("Save confirmation", Setup(cancels: false), static host =>
        {
            ShowConflict(host);
            Tap(host, "ui_cloudsave_popup_conflict_button_cloud");
        }),
    ];

    /// <summary>
    /// A cancelling sign-in is what makes the "Sign-in failed" exhibit fail.
    /// </summary>
    static GameSetup Setup(bool cancels) => new() { Level = 2, Services = new() { PlayGames = new LocalSignIn("Ann") { IsCancelling = cancels } } };

    static MainSceneParts Scene(HeadlessHost host) => host.Stage.Root.GetBelow<MainScene>()!.parts;

    static void OpenSettings(HeadlessHost host)
    {
        Scene(host).Get<SettingsFeature>().Show();
        host.Wait(1);
    }

    static void TapInSettings(HeadlessHost host, string key)
    {
        OpenSettings(host);
        Tap(host, key);
    }

    static void ShowConflict(HeadlessHost host)
    {
        // Level 48 stands against the player's own level 2, so the two saves are easy to tell
        // apart. Both callbacks below are empty, so choosing a save loads nothing.
        var profile = new RemoteUserProfile { level = 48, exp = 21, coins = 128_450, gems = 1230, date = "05/28/2026 19:42:00" };
        Scene(host).Overlay.With(new PopupOpener<UIPopupSaveSelection>(static () => new()))
            .Show(popup => popup.Fill(profile, static () => { }, static () => { }));
        host.Wait(1);
    }

    static void Tap(HeadlessHost host, string key)
    {
        // The key is translated first, since the button carries its text in the language being
        // rendered.
        host.Tap(Game.Content.MergeLocalization.GetLocalization(key));
        host.Wait(1);
    }
}
