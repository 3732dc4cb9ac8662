using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// One playing of a clip. The game says what should be, and the mixer's thread gets there softly: a sound that is
/// stopped, paused or made quieter at once would click.
/// </summary>
sealed class Voice(SoundClip clip, bool loop, float volume)
{
    /// <summary>The part of the way to the wanted loudness that is made in each sample: nearly all of it in 20 ms.</summary>
    const float Haste = 0.005f;

    const float Inaudible = 0.001f;

    readonly double step = (double)clip.Rate / Mixer.Rate;
    double position;
    float loudness;
    bool hasBegun;
    volatile float volume = volume;
    volatile bool isPaused, isStopped, isOver;

    public float Volume { set => volume = value; }

    public bool IsPaused { set => isPaused = value; }

    public bool IsStopped { set => isStopped = value; }

    public bool IsOver => isOver;

    public int Position => (int)Volatile.Read(ref position);

    public void Decode() => clip.Decode().Wait();

    /// <summary>Adds its part to what is heard.</summary>
    public void Mix(Span<Vector2> output, bool isHeld)
    {
        if (!clip.IsDecodedTo(position + output.Length * step)) return;
        isHeld |= isPaused || isStopped;
        var wanted = isHeld ? 0 : volume;
        if (!hasBegun) loudness = wanted;
        hasBegun |= !isHeld;
        foreach (ref var sample in output)
        {
            loudness += (wanted - loudness) * Haste;
            if (isHeld && loudness < Inaudible)
            {
                isOver |= isStopped;
                return;
            }

            sample += clip.At(position) * loudness;
            Move(1);
            if (isOver) return;
        }
    }

    /// <summary>Lets time pass unheard.</summary>
    public void Skip(int count, bool isHeld)
    {
        if (isStopped) isOver = true;
        else if (!isHeld && !isPaused) Move(count);
    }

    void Move(int count)
    {
        var next = position + count * step;
        if (next >= clip.Length)
        {
            isOver = !loop;
            next = loop ? next % clip.Length : clip.Length;
        }

        Volatile.Write(ref position, next);
    }
}
