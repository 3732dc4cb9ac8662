namespace Kestova.Engine;

/// <summary>Plays one clip at a time; the next one replaces it.</summary>
public sealed class SoundSource
{
    readonly Sounds sounds = Stage.Current.Sounds;
    Voice? voice;

    /// <summary>What plays, or played last.</summary>
    public SoundClip? Clip { get; private set; }

    /// <summary>From 0 to 1. At 0 a sound goes on unheard.</summary>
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

    /// <summary>How far the sound has come, in samples of its clip. It stays at the end of one that has ended.</summary>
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
