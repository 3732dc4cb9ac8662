using System.Numerics;

namespace Kestova.Engine;

/// <summary>One playback of a clip. Volume changes, pauses and stops are ramped on the audio thread to avoid clicks.</summary>
sealed class Voice(SoundClip clip, bool loop, float volume)
{
    /// <summary>The fraction of the remaining volume difference applied per sample: nearly all of it in 20 ms.</summary>
    const float VolumeSmoothing = 0.005f;

    const float Inaudible = 0.001f;

    readonly DecodeBuffer buffer = clip.OpenBuffer();
    readonly double step = (double)clip.Rate / Mixer.Rate;

    /// <summary>The position in samples of the clip; it keeps increasing when the clip loops.</summary>
    double position;

    float gain;
    bool hasBegun;
    volatile float volume = volume;
    volatile bool isPaused, isStopped, isOver;

    public float Volume { set => volume = value; }

    public bool IsPaused { set => isPaused = value; }

    public bool IsStopped { set => isStopped = value; }

    public bool IsOver => isOver;

    public int Position => (int)(loop ? Volatile.Read(ref position) % clip.Length : Volatile.Read(ref position));

    /// <summary>Blocks until the next samples are decoded.</summary>
    public void Decode() => buffer.Decode(position);

    /// <summary>Releases the buffer after the last mix.</summary>
    public void End() => buffer.Close();

    /// <summary>Adds its samples to the output.</summary>
    public void Mix(Span<Vector2> output, bool isHeld)
    {
        if (!buffer.IsReady(position, position + output.Length * step)) return;
        isHeld |= isPaused || isStopped;
        var wanted = isHeld ? 0 : volume;
        if (!hasBegun) gain = wanted;
        hasBegun |= !isHeld;
        foreach (ref var sample in output)
        {
            gain += (wanted - gain) * VolumeSmoothing;
            if (isHeld && gain < Inaudible)
            {
                isOver |= isStopped;
                return;
            }

            sample += buffer.At(position) * gain;
            Move(1);
            if (isOver) return;
        }
    }

    /// <summary>Advances the position without mixing.</summary>
    public void Skip(int count, bool isHeld)
    {
        if (isStopped) isOver = true;
        else if (!isHeld && !isPaused) Move(count);
    }

    void Move(int count)
    {
        var next = position + count * step;
        isOver = !loop && next >= clip.Length;
        Volatile.Write(ref position, isOver ? clip.Length : next);
    }
}
