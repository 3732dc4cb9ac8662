/*
 * Supplies exhibits for the consent popup, the privacy, terms and help pages, and the update
 * invitation. The first four start from a bare "Start" node and build everything in their play
 * step, through Open. The last one runs inside the game instead, where a remote latest version of
 * 99.0 and a store link set up the invitation.
 */
using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Platform;
using Kestova.Services;

namespace Kestova.Gallery;

/// <summary>Consent, the pages to read, and the invitation to update.</summary>
static class ShellScene
{
    public static Exhibit[] Exhibits =>
    [
        new("Consent", static () => new("Start"), Play: static host => Open(host, AskForConsent)),
        new("Privacy page", static () => new("Start"), Play: static host => Open(host, GamePages.ShowPrivacy)),
        new("Terms page", static () => new("Start"), Play: static host => Open(host, GamePages.ShowTerms)),
        new("Help page", static () => new("Start"), Play: static host => Open(host, static () => HelpshiftHelper.ShowHelp())),
        Exhibit.InGame("New version", new()
        {
            Level = 2,
            Values = { ["force_update_config"] = """{"version_latest":"99.0"}""" },
            Services = new() { Settings = new() { Links = new LinksSettings { Store = new("https://store.example/") } } },
        }),
    ];

    static void AskForConsent() => Stage.Current.Root.Add(UIConsentPopup.Build(silent: true));

    static void Open(HeadlessHost host, Action open)
    {
        // The loading screen has to be up before the page opens, and the wait afterwards gives the
        // page 0.6 seconds to appear.
        LoadingScreenPlayerID.Show();
        open();
        host.Wait(0.6);
    }
}
