namespace Kestova.Engine;

/// <summary>Runs all top-level tweens. Tweens inside a sequence are driven and stopped by that sequence.</summary>
public sealed class Tweens(Clock clock)
{
    /// <summary>
    /// Entries are removed only at the end of <see cref="Advance"/>, so callbacks may start and stop tweens during the iteration.
    /// </summary>
    readonly List<Tween> running = [];

    /// <summary>The number of active tweens; steady growth indicates a leak.</summary>
    public int Count => running.Count;

    /// <summary>Whether any tween is animating this target.</summary>
    public bool IsMoving(object target)
    {
        foreach (var tween in running)
        {
            if (tween.Target == target && tween.IsActive && !tween.IsPart) return true;
        }

        return false;
    }

    /// <summary>Stops all tweens of a target, or completes them.</summary>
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

    /// <summary>Advances all tweens by one frame. Tweens started meanwhile begin in the next frame.</summary>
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
