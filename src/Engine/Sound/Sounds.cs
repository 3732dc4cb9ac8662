using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// All that is heard. The loudspeakers take what they need from the mixer, on a thread of their own; where there are
/// none, the frames move the sounds on unheard, so that whoever waits for one waits just as long.
/// </summary>
public sealed class Sounds : IDisposable
{
    readonly string folder;
    readonly Clock clock;
    readonly Mixer mixer = new();
    readonly Dictionary<string, SoundClip> clips = [];
    Task<AudioOutput?>? speakers;
    double due;

    public Sounds(string folder, Clock clock, Application application)
    {
        this.folder = folder;
        this.clock = clock;
        application.Paused += isPaused => mixer.IsPaused = isPaused;
    }

    /// <summary>The player has changed to other loudspeakers. What plays goes on there by itself.</summary>
    public event Action? OutputChanged;

    /// <summary>Whether the host has a player who listens.</summary>
    internal bool IsAudible { get; set; }

    /// <summary>Keeps what would have been heard, for those who ask a host without loudspeakers.</summary>
    internal List<Vector2>? Recording { get; set; }

    /// <summary>A file of the content's sounds, without its ending. One that can't be read is said once in the log and makes no sound.</summary>
    public SoundClip this[string name] => clips.TryGetValue(name, out var known) ? known : clips[name] = Load(name);

    public void Dispose()
    {
        speakers?.Result?.Dispose();
        mixer.EndAll();
    }

    /// <summary>The first sound opens the loudspeakers, in the background since some take a second to wake up.</summary>
    internal void Play(Voice voice)
    {
        if (IsAudible) speakers ??= Task.Run(() => AudioOutput.TryOpen(mixer));
        mixer.Add(voice);
    }

    internal void Advance()
    {
        if (speakers is { IsCompleted: false } or { Result: not null }) return;
        due += clock.UnscaledDelta * (double)Mixer.Rate;
        var count = (int)Math.Round(due);
        due -= count;
        if (Recording is null) mixer.Skip(count);
        else Record(count);
    }

    internal void ReportOutputChange()
    {
        foreach (var call in Delegate.EnumerateInvocationList(OutputChanged)) Log.Guard(call, "A handler of new loudspeakers");
    }

    void Record(int count)
    {
        mixer.Decode();
        var heard = new Vector2[count];
        mixer.Mix(heard);
        Recording!.AddRange(heard);
    }

    SoundClip Load(string name)
    {
        var clip = SoundClip.Open(Path.Combine(folder, "sounds", $"{name}.ogg"));
        if (IsAudible) clip.Prepare();
        return clip;
    }
}
