using Kestova.Game.App;
using Kestova.Game.Audio;

namespace Kestova.SimulatedPlayer;

/// <summary>
/// One run of the program without a window, on a stepped clock. Tests, the Gallery and the simulated player share it. Disposing it
/// resets all static systems, so the next run finds only what this one has saved.
/// </summary>
public sealed class HeadlessGame : IDisposable
{
    /// <param name="data">The folder in which the game saves; none to forget everything.</param>
    /// <param name="now">What the player's clock shows, if it matters.</param>
    /// <param name="width">Of the screen, whose height is 1280.</param>
    public HeadlessGame(string? data = null, DateTimeOffset? now = null, int width = 720)
    {
        Host = new(width, data: data);
        if (now is { } time) Host.Time.SetWallClock(time);
        EngineEventsHelper.Init();
        JsonUtil.CaptureMainThread();
        SoundController.Init();
        GameSetup.GiveConsent();
    }

    public HeadlessHost Host { get; }

    /// <summary>Starts the real game and waits until the player can touch it.</summary>
    /// <returns>The main scene.</returns>
    public Node Start(GameSetup setup)
    {
        setup.Launch(Host.Stage);
        Host.WaitForGame();
        if (setup.OnBoard) Host.GoToBoard();
        return Host.Stage.Scenes.Current!;
    }

    /// <summary>Loads content, texts, currencies and remote values but no scene, for a view or a rule by itself.</summary>
    public void Load(GameSetup? setup = null)
    {
        (setup ?? new()).LaunchWithoutScene(Host.Stage);
        Host.Wait(0.5);
    }

    /// <summary>Ends the run as a killed process does. <see cref="HeadlessHost.Close"/> before it lets the game save.</summary>
    public void Dispose()
    {
        StaticSystems.ResetAll();
        Host.Dispose();
        StaticSystems.ResetWhatOutlivesRestart();
    }
}
