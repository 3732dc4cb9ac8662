namespace Kestova.Game.App;

/// <summary>Plays the game's sounds, if the player wants to hear them. A few sound at once, and more are dropped.</summary>
public static class SoundController
{
    const int Sources = 5;

    static SoundSource[] sources = [];

    public static void PlaySound(Track? track, float volume = 1)
    {
        if (track is null || !File.Exists(Path.Combine(Stage.Current.Folders.Content, "sounds", $"{track.name}.ogg"))) return;
        if (sources.Length == 0) sources = [.. Enumerable.Range(0, Sources).Select(static _ => new SoundSource())];
        if (Array.Find(sources, static source => !source.IsPlaying) is not { } free) return;
        free.Volume = ProfileStorage.soundsSettings ? volume : 0;
        free.Play(Stage.Current.Sounds[track.name]);
    }

    public static void ResetAll() => sources = [];
}
