using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// The audio system. The output device pulls from the mixer on its own thread. Without a device, frames advance the voices
/// silently, so that playback takes the same time.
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

    /// <summary>Raised when the audio device changes. Playback continues on the new one.</summary>
    public event Action? OutputChanged;

    /// <summary>Whether to open an audio device.</summary>
    internal bool IsAudible { get; set; }

    /// <summary>Collects the mixed output in a headless host.</summary>
    internal List<Vector2>? Recording { get; set; }

    /// <summary>A clip by its file name without extension. An unreadable one is logged once and is silent.</summary>
    public SoundClip this[string name] => clips.TryGetValue(name, out var known) ? known : clips[name] = Load(name);

    public void Dispose()
    {
        speakers?.Result?.Dispose();
        mixer.EndAll();
    }

    /// <summary>The first sound opens the audio device, in the background since that can take a second.</summary>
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
