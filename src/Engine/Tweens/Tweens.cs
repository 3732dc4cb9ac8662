namespace Kestova.Engine;

/// <summary>
/// All tweens that run by themselves. The parts of a sequence are not among them: they move and stop with it.
/// </summary>
public sealed class Tweens(Clock clock)
{
    /// <summary>Shrinks only at the end of <see cref="Advance"/>, so that callbacks may stop and start what they like.</summary>
    readonly List<Tween> running = [];

    /// <summary>The number of active tweens; steady growth indicates a leak.</summary>
    public int Count => running.Count;

    /// <summary>Whether anything changes this target at the moment.</summary>
    public bool IsMoving(object target)
    {
        foreach (var tween in running)
        {
            if (tween.Target == target && tween.IsPlaying && !tween.IsPart) return true;
        }

        return false;
    }

    /// <summary>Stops all tweens of a target, or brings them to their ends.</summary>
    public void StopAll(object target, bool finish = false)
    {
        for (int i = 0, count = running.Count; i < count; i++)
        {
            var tween = running[i];
            if (tween.Target != target || tween.IsPart) continue;
            if (finish) tween.Finish();
            else tween.Stop();
        }
    }

    /// <summary>Stops everything, delayed calls included.</summary>
    public void StopAll()
    {
        for (int i = 0, count = running.Count; i < count; i++) running[i].Stop();
    }

    internal void Add(Tween tween)
    {
        if (!running.Contains(tween)) running.Add(tween);
    }

    /// <summary>Lets a frame pass. What starts meanwhile waits for the next one.</summary>
    internal void Advance()
    {
        var stage = Stage.Current;
        for (int i = 0, count = running.Count; i < count; i++)
        {
            var (tween, changes) = (running[i], stage.Changes);
            if (tween.IsActive && !tween.IsPart) tween.Advance(clock);
            if (stage.Changes != changes && double.IsFinite(tween.Length)) stage.HasMotion = true;
        }

        running.RemoveAll(static tween => !tween.IsActive || tween.IsPart);
    }
}
