namespace Kestova.Engine;

/// <summary>All tweens that run by themselves.</summary>
public sealed class Tweens(Clock clock)
{
    readonly List<Tween> running = [];

    /// <summary>Whether anything changes this target at the moment.</summary>
    public bool IsMoving(object target)
    {
        foreach (var tween in running)
        {
            if (tween.IsPlaying && tween.Target == target) return true;
        }

        return false;
    }

    /// <summary>Stops all tweens of a target, or brings them to their ends.</summary>
    public void StopAll(object target, bool finish = false)
    {
        for (var i = running.Count - 1; i >= 0; i--)
        {
            if (i < running.Count && running[i].Target == target) Stop(running[i], finish);
        }
    }

    /// <summary>Stops everything, delayed calls included.</summary>
    public void StopAll()
    {
        for (var i = running.Count - 1; i >= 0; i--) running[i].Stop();
    }

    internal void Add(Tween tween)
    {
        if (!running.Contains(tween)) running.Add(tween);
    }

    internal void Release(Tween tween) => running.Remove(tween);

    internal void Advance()
    {
        for (int i = 0, count = running.Count; i < count && i < running.Count; i++)
        {
            var tween = running[i];
            if (tween.IsPlaying) tween.Advance(tween.IsUnscaled ? clock.UnscaledDelta : clock.Delta);
        }

        running.RemoveAll(static tween => !tween.IsActive);
    }

    static void Stop(Tween tween, bool finish)
    {
        if (finish) tween.Finish();
        else tween.Stop();
    }
}
