namespace Kestova.Engine;

/// <summary>Plays one clip at a time; the next one replaces it.</summary>
public sealed class SoundSource
{
    readonly Sounds sounds = Stage.Current.Sounds;
    Voice? voice;

    /// <summary>The current or most recently played clip.</summary>
    public SoundClip? Clip { get; private set; }

    /// <summary>The volume from 0 to 1. Playback continues at 0.</summary>
    public float Volume
    {
        get;
        set
        {
            field = value > 0 ? Math.Min(value, 1) : 0;
            voice?.Volume = field;
        }
    } = 1;

    /// <summary>True from the start of a sound to its end, also while it is paused.</summary>
    public bool IsPlaying => voice is { IsOver: false };

    /// <summary>The playback position in samples of the clip. It stays at the end once the clip has finished.</summary>
    public int Position => voice?.Position ?? 0;

    /// <summary>Plays from the start, once or until it is stopped.</summary>
    public void Play(SoundClip clip, bool loop = false)
    {
        Stop();
        Clip = clip;
        if (clip.Length > 0) sounds.Play(voice = new(clip, loop, Volume));
    }

    public void Stop()
    {
        voice?.IsStopped = true;
        voice = null;
    }

    public void Pause() => voice?.IsPaused = true;

    public void Resume() => voice?.IsPaused = false;

    /// <summary>Tweens the volume.</summary>
    public Tween FadeTo(float volume, float seconds) =>
        Motions.Animate(this, static source => source.Volume, static (source, value) => source.Volume = value, volume, seconds);
}
