/*
 * Plays sounds through two sets of sources. PlaySound shares a small pool, filled on first use,
 * and takes a source that is idle. Callers that must stop a sound first reserve a source with
 * GetUnicAudioSource, then pass its number to PlayUnicSound and StopUnicAudioSource.
 */
using System.Diagnostics.CodeAnalysis;

namespace Kestova.Game.App;

/// <summary>Plays the game's sounds, if the player wants to hear them. A few sound at once, and more are dropped.</summary>
public static class SoundController
{
    const int Sources = 5;

    /// <summary>
    /// The index in this list is the number that the owner holds, so single entries must not be
    /// removed or reordered.
    /// </summary>
    static readonly List<SoundSource> ownSources = [];
    static SoundSource[] sources = [];

    public static void PlaySound(Track? track, float volume = 1)
    {
        if (!TryFind(track, out var clip)) return;
        if (sources.Length == 0) sources = [.. Enumerable.Range(0, Sources).Select(static _ => new SoundSource())];
        if (Array.Find(sources, static source => !source.IsPlaying) is { } free) Play(free, clip, volume);
    }

    /// <summary>Reserves a source for somebody who wants to stop what it plays.</summary>
    public static int GetUnicAudioSource()
    {
        ownSources.Add(new());
        return ownSources.Count - 1;
    }

    public static void PlayUnicSound(int audioSourceNumber, Track track)
    {
        if (audioSourceNumber < ownSources.Count && TryFind(track, out var clip)) Play(ownSources[audioSourceNumber], clip, 1);
    }

    public static void StopUnicAudioSource(int audioSourceNumber)
    {
        if (audioSourceNumber < ownSources.Count) ownSources[audioSourceNumber].Stop();
    }

    /// <summary>
    /// Numbers reserved earlier become void: they match no source, or later one that somebody else
    /// reserved.
    /// </summary>
    public static void ResetAll()
    {
        sources = [];
        ownSources.Clear();
    }

    static void Play(SoundSource source, SoundClip clip, float volume)
    {
        // With sounds switched off the clip still plays at volume 0 and occupies its source. The
        // setting is read only when a clip starts.
        source.Volume = ProfileStorage.soundsSettings ? volume : 0;
        source.Play(clip);
    }

    static bool TryFind(Track? track, [NotNullWhen(true)] out SoundClip? clip)
    {
        var isThere = track is not null && File.Exists(Path.Combine(Stage.Current.Folders.Content, "sounds", $"{track.name}.ogg"));
        clip = isThere ? Stage.Current.Sounds[track!.name] : null;
        return isThere;
    }
}
