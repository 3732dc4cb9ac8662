using Kestova.Ads;

namespace Kestova.Game.Audio;

/// <summary>Plays music and sounds at the player's volume settings. Effects beyond the limit of simultaneous ones are dropped.</summary>
public static partial class SoundController
{
    const int BASE_AUDIO_SOURCE_COUNT = 5;

    /// <summary>Reserved sources; some are reserved before the main scene is complete.</summary>
    static readonly List<SoundSource> ownSources = [];

    static SoundSource[] sources = [];
    static Sounds? sounds;

    /// <summary>Counts the effects of this scene, so that a caller can tell whether one has started meanwhile.</summary>
    public static int EffectsPlayed { get; private set; }

    /// <summary>Called when the main scene is created.</summary>
    public static void Init()
    {
        End();
        sounds = Stage.Current.Sounds;
        sounds.OutputChanged += StartMusicAgain;
        (music, intro) = (new(), new());
        sources = [.. Enumerable.Range(0, BASE_AUDIO_SOURCE_COUNT).Select(static _ => new SoundSource())];
    }

    public static void SwitchSounds(bool isActive)
    {
        foreach (var source in sources) source.Volume = isActive ? 1 : 0;
        foreach (var source in ownSources) source.Volume = isActive ? 1 : 0;
        ProfileStorage.soundsSettings = isActive;
        DataStorage.Save(false);
    }

    public static void PlaySound(Track? track, float volume = 1)
    {
        if (sounds is null) Log.Error("SoundController not initialized");
        else if (track is not null && Array.Find(sources, static source => !source.IsPlaying) is { } free) Play(free, track, volume);
    }

    public static float GetTrackVolume(Track track) => track.volume;

    public static float GetTrackVolume(string name) => Array.Find(Tracks.tracks, track => track.name == name)?.volume ?? 1;

    /// <summary>In seconds.</summary>
    public static float GetTrackLength(Track track) => Stage.Current.Sounds[track.name].Seconds;

    /// <summary>Reserves a source, so that the caller can stop its sound.</summary>
    public static int GetUnicAudioSource()
    {
        ownSources.Add(new());
        return ownSources.Count - 1;
    }

    public static void PlayUnicSound(int audioSourceNumber, Track track) => PlayUnic(audioSourceNumber, track);

    /// <summary>Varies the volume, for sounds that repeat often.</summary>
    public static void PlayUnicSoundWithRandomScale(int audioSourceNumber, Track track) =>
        PlayUnic(audioSourceNumber, track, Stage.Current.RandomSource.Range(0.7f, 1));

    public static void PlayUnicLoop(int audioSourceNumber, Track track) => PlayUnic(audioSourceNumber, track, loop: true);

    public static void StopUnicAudioSource(int audioSourceNumber)
    {
        if (audioSourceNumber < ownSources.Count) ownSources[audioSourceNumber].Stop();
    }

    public static void PauseSounds()
    {
        foreach (var source in sources) source.Pause();
        foreach (var source in ownSources) source.Pause();
    }

    public static void UnPauseSounds()
    {
        foreach (var source in sources) source.Resume();
        foreach (var source in ownSources) source.Resume();
    }

    public static void Pause()
    {
        music?.Pause();
        intro?.Pause();
        PauseSounds();
    }

    public static void UnPause()
    {
        music?.Resume();
        intro?.Resume();
        UnPauseSounds();
    }

    /// <summary>Pauses audio until the ad ends or fails.</summary>
    public static void PauseAndSubscribeUnpauseMusicAfterAds()
    {
        Pause();
        AdsManager.onAdSuccess += UnPause;
        AdsManager.onAdFailure += UnPause;
    }

    public static void ResetAll()
    {
        End();
        foreach (var source in ownSources) source.Stop();
        ownSources.Clear();
        EffectsPlayed = 0;
    }

    static void End()
    {
        sounds?.OutputChanged -= StartMusicAgain;
        music?.Stop();
        intro?.Stop();
        foreach (var source in Interlocked.Exchange(ref sources, [])) source.Stop();
        (sounds, music, intro) = (null, null, null);
    }

    static void PlayUnic(int audioSourceNumber, Track track, float volume = 1, bool loop = false)
    {
        if (audioSourceNumber < ownSources.Count) Play(ownSources[audioSourceNumber], track, volume, loop);
    }

    /// <summary>What a sound accompanies, such as a payment, goes on without it.</summary>
    static void Play(SoundSource source, Track track, float volume, bool loop = false)
    {
        EffectsPlayed++;
        source.Volume = ProfileStorage.soundsSettings ? track.volume * volume : 0;
        Log.Guard(() => source.Play(Stage.Current.Sounds[track.name], loop), track);
    }
}
