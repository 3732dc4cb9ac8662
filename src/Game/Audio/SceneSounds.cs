namespace Kestova.Game.Audio;

/// <summary>Starts the scene's music and sounds, and stops them when the scene ends.</summary>
public sealed class SceneSounds : Component
{
    protected override void Created()
    {
        SoundController.Init();
        Node.Add(new ButtonSounds());
    }

    protected override void Started()
    {
        Run(SoundController.PlayIntroMusic());
        Run(Fetch());
    }

    protected override void Destroyed() => SoundController.ResetAll();

    /// <summary>Preloads the sounds, one per frame, so that none is late when first played.</summary>
    static IEnumerator<Wait> Fetch()
    {
        foreach (var track in Tracks.tracks)
        {
            _ = Stage.Sounds[track.name];
            yield return Wait.NextFrame;
        }
    }
}
