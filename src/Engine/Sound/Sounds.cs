using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// The audio system. The output device pulls from the mixer on its own thread. Without a device, frames advance the voices
/// silently, so that playback takes the same time.
/// </summary>
public sealed class Sounds : IDisposable
{
    /// <summary>Enough for paused voices to fade out and for the device to play what it has buffered.</summary>
    const int FadeOutMilliseconds = 100;

    readonly string folder;
    readonly Clock clock;
    readonly Mixer mixer = new();
    readonly Dictionary<string, SoundClip> clips = [];
    double due;
    bool wantsSpeakers, isKnownToBeSilent;

    /// <summary>The open device, if any. Opening and closing can take a second, so they run in the background, one after another.</summary>
    Task<AudioOutput?> speakers = Task.FromResult<AudioOutput?>(null);

    public Sounds(string folder, Clock clock, Application application)
    {
        this.folder = folder;
        this.clock = clock;
        application.Paused += isPaused => mixer.IsPaused = isPaused;
    }

    /// <summary>Raised when the audio device changes. Playback continues on the new one.</summary>
    public event Action? OutputChanged;

    /// <summary>Whether there may be an open audio device. Turning it off closes the device, which SDL would feed with silence even when paused.</summary>
    internal bool IsAudible
    {
        get;
        set
        {
            field = value;
            if (!value) CloseSpeakers();
            else if (mixer.HasVoices) OpenSpeakers();
        }
    }

    /// <summary>Collects the mixed output in a headless host.</summary>
    internal List<Vector2>? Recording { get; set; }

    /// <summary>A clip by its file name without extension. An unreadable one is logged once and is silent.</summary>
    public SoundClip this[string name] => clips.TryGetValue(name, out var known) ? known : clips[name] = Load(name);

    public void Dispose()
    {
        speakers.Result?.Dispose();
        mixer.EndAll();
    }

    /// <summary>The first sound opens the audio device.</summary>
    internal void Play(Voice voice)
    {
        if (IsAudible) OpenSpeakers();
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

    void OpenSpeakers()
    {
        if (wantsSpeakers) return;
        wantsSpeakers = true;
        speakers = speakers.ContinueWith(_ => TryOpen(), TaskScheduler.Default);
    }

    /// <summary>A minimised game closes its device, so without one this fails again at each return.</summary>
    AudioOutput? TryOpen()
    {
        var output = AudioOutput.TryOpen(mixer, reports: !isKnownToBeSilent);
        isKnownToBeSilent = output is null;
        return output;
    }

    void CloseSpeakers()
    {
        if (!wantsSpeakers) return;
        wantsSpeakers = false;
        speakers = speakers.ContinueWith(static opening => Close(opening.Result), TaskScheduler.Default);
    }

    static AudioOutput? Close(AudioOutput? output)
    {
        if (output is null) return null;
        Thread.Sleep(FadeOutMilliseconds);
        output.Dispose();
        return null;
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
