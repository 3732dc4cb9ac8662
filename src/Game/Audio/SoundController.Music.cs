namespace Kestova.Game.Audio;

/// <summary>The music. It keeps playing at zero volume when the player has switched it off.</summary>
public static partial class SoundController
{
    /// <summary>The end of the intro's last bar, in seconds. The tail after it overlaps the loop.</summary>
    const float IntroEnd = 31.4f;

    static SoundSource? music, intro;

    public static void SwitchMusic(bool isActive)
    {
        ProfileStorage.musicSettings = isActive;
        SetVolume(music, Tracks.CobbleFordBasic);
        SetVolume(intro, Tracks.CobbleFordIntro);
        DataStorage.Save(false);
    }

    /// <summary>Loops the track until other music replaces it.</summary>
    public static void PlayMusic(Track track) => Play(music, track, loop: true);

    /// <returns>What plays it; none before the main scene.</returns>
    public static SoundSource? PlayIntro(Track track)
    {
        Play(intro, track, loop: false);
        return intro;
    }

    /// <summary>Plays the intro once, then the main music. If the intro is missing or ends early, the main music starts at once.</summary>
    public static IEnumerator<Wait> PlayIntroMusic()
    {
        var source = PlayIntro(Tracks.CobbleFordIntro);
        while (source is { IsPlaying: true, Clip: { } clip } && source.Position < IntroEnd * clip.Rate) yield return Wait.NextFrame;
        if (music is { IsPlaying: false }) PlayMusic(Tracks.CobbleFordBasic);
    }

    /// <summary>Fades the music out while something else plays.</summary>
    public static void FadeOutMusic(float value) => FadeMusic(value, 0.3f);

    public static void FadeInMusic() => FadeMusic(1, 0.4f);

    static void Play(SoundSource? source, Track track, bool loop)
    {
        if (source is null) return;
        SetVolume(source, track);
        source.Play(Stage.Current.Sounds[track.name], loop);
    }

    /// <summary>Sets the volume and stops any fade, which would otherwise turn muted music up again.</summary>
    static void SetVolume(SoundSource? source, Track track)
    {
        if (source is null) return;
        Stage.Current.Tweens.StopAll(source);
        source.Volume = ProfileStorage.musicSettings ? track.volume : 0;
    }

    static void FadeMusic(float share, float seconds)
    {
        if (!ProfileStorage.musicSettings) return;
        Fade(music, Tracks.CobbleFordBasic.volume * share, seconds);
        Fade(intro, Tracks.CobbleFordIntro.volume * share, seconds);
    }

    static void Fade(SoundSource? source, float volume, float seconds)
    {
        if (source is null) return;
        Stage.Current.Tweens.StopAll(source);
        source.FadeTo(volume, seconds);
    }

    static void StartMusicAgain()
    {
        intro?.Stop();
        PlayMusic(Tracks.CobbleFordBasic);
    }
}
