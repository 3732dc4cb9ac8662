/*
 * Shows the loading screen in its normal state, with an outdated version and after a damaged save,
 * and also the notice for a full disk. The loading variants share the Loading component, which
 * drives the global LoadingScreenPlayerID when it is created and removes that screen when it is
 * destroyed.
 */
using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Platform;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The start-up and loading screens.</summary>
static class StartScene
{
    public static Exhibit[] Exhibits =>
    [
        new("Loading screen", Build, 3),
        new("Old version", BuildOldVersion),
        new("Save restored", static () => BuildDamaged(new(Stage.Current.Clock.UtcNow))),
        new("Save lost", static () => BuildDamaged(new(RestoredFrom: null))),
        new("Full disk", BuildFullDisk, 1),
    ];

    public static Node Build() => new("Start", Layout.Fill()) { new Loading() };

    public static Node BuildOldVersion() => new("Start", Layout.Fill()) { new Loading(isOld: true) };

    static Node BuildFullDisk()
    {
        // The notice is delayed a little so that the village is built and returned before anything
        // is shown over it.
        Motions.After(0.05f, SaveFailureNotice.Show);
        return Village.Build();
    }

    static Node BuildDamaged(Recovery recovery) => new("Start", Layout.Fill()) { new Loading(recovery: recovery) };

    /// <summary>A loader that stays at half progress.</summary>
    sealed class Loading(bool isOld = false, Recovery? recovery = null) : Component
    {
        protected override void Created()
        {
            LoadingScreenPlayerID.Show();
            // Show must come first, since it provides the instance used here. The byte counts, 7.4
            // of 12 million, are about 62 percent and so agree roughly with the target of 0.6.
            LoadingScreenPlayerID.instance!.UpdateTargetLoadProgress(0.6f, 1, bytesLoaded: 7_400_000, bytesTotal: 12_000_000);
            // A recovery without a restored date is still a recovery, so "Save lost" shows the
            // notice too; only a null recovery skips it.
            if (recovery is not null) Run(DamagedSaveNotice.Show(LoadingScreenPlayerID.instance.Node, recovery));
            if (isOld) Stage.Root.Add(ForceUpdateHardPopup.Build());
        }

        /// <summary>
        /// The loading screen is reached through its static instance, so it is destroyed explicitly
        /// here; if there is none, nothing happens.
        /// </summary>
        protected override void Destroyed() => LoadingScreenPlayerID.instance?.Node.Destroy();
    }
}
