using System.Numerics;

namespace Kestova.Engine;

/// <summary>Mixes all voices to stereo. It runs on the audio thread and allocates nothing there.</summary>
sealed class Mixer
{
    /// <summary>The sample rate in Hz.</summary>
    public const int Rate = 48_000;

    /// <summary>Amplitudes above this are softly compressed to stay below 1.</summary>
    const float LimiterThreshold = 0.8f;

    readonly Lock gate = new();
    readonly List<Voice> voices = [];
    volatile bool isPaused;

    public bool IsPaused { set => isPaused = value; }

    public bool HasVoices
    {
        get
        {
            lock (gate) return voices.Count > 0;
        }
    }

    public void Add(Voice voice)
    {
        lock (gate) voices.Add(voice);
    }

    /// <summary>Blocks until every voice has decoded samples ready.</summary>
    public void Decode()
    {
        foreach (var voice in voices) voice.Decode();
    }

    public void Mix(Span<Vector2> output)
    {
        output.Clear();
        lock (gate)
        {
            foreach (var voice in voices) voice.Mix(output, isPaused);
            EndVoices(static voice => voice.IsOver);
        }

        foreach (ref var sample in output) sample = new(Limit(sample.X), Limit(sample.Y));
    }

    /// <summary>Advances the voices without mixing them.</summary>
    public void Skip(int count)
    {
        lock (gate)
        {
            foreach (var voice in voices) voice.Skip(count, isPaused);
            EndVoices(static voice => voice.IsOver);
        }
    }

    public void EndAll()
    {
        lock (gate) EndVoices(static _ => true);
    }

    void EndVoices(Predicate<Voice> which)
    {
        foreach (var voice in voices)
        {
            if (which(voice)) voice.End();
        }

        voices.RemoveAll(which);
    }

    static float Limit(float value)
    {
        var excess = Math.Abs(value) - LimiterThreshold;
        return excess <= 0 ? value : MathF.CopySign(LimiterThreshold + (1 - LimiterThreshold) * MathF.Tanh(excess / (1 - LimiterThreshold)), value);
    }
}
