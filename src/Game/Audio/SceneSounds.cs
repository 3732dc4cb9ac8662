namespace Kestova.Game.Audio;

/// <summary>Brings music and sounds to the scene it belongs to, and takes them away with it.</summary>
public sealed class SceneSounds : Component
{
    protected override void Created() => SoundController.Init();

    protected override void Started()
    {
        Run(SoundController.PlayIntroMusic());
        Run(Fetch());
    }

    protected override void Destroyed() => SoundController.ResetAll();

    /// <summary>Gets every sound before it is first heard, or that would be late; one a frame, since the scene has just begun.</summary>
    static IEnumerator<Wait> Fetch()
    {
        foreach (var track in Tracks.tracks)
        {
            _ = Stage.Sounds[track.name];
            yield return Wait.NextFrame;
        }
    }
}
