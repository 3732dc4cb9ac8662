namespace Kestova.Engine;

/// <summary>
/// A small state machine of animation clips. A trigger plays its clip once; otherwise the first clip whose flag is set plays, or
/// the default clip. Endless clips are interrupted at once, finite ones play to the end so that their callbacks run.
/// </summary>
/// <param name="rest">The default clip; null for no motion.</param>
public sealed class Animator(Func<Tween>? rest = null) : Component
{
    readonly Func<Tween> rest = rest ?? EmptyClip;
    readonly List<string> triggers = [];
    readonly HashSet<string> flags = [];

    Func<Tween>? lastRest;
    Tween? clip;

    /// <summary>
    /// Clip factories by name, called each time the clip starts. The callbacks of a <see cref="Sequence"/> run once per
    /// playback, also when nothing is drawn.
    /// </summary>
    public OrderedDictionary<string, Func<Tween>> Clips { get; } = [];

    /// <summary>How fast the clips run; 2 is twice as fast.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Queues a clip to play after the current one.</summary>
    public void SetTrigger(string clip)
    {
        if (HasClip(clip) && !triggers.Contains(clip)) triggers.Add(clip);
    }

    /// <summary>Cancels a trigger whose clip hasn't started yet.</summary>
    public void ResetTrigger(string clip) => triggers.Remove(clip);

    /// <summary>Marks a clip as an idle state. If several are marked, the first in <see cref="Clips"/> wins.</summary>
    public void SetFlag(string clip, bool isSet)
    {
        if (!HasClip(clip)) return;
        if (isSet) flags.Add(clip);
        else flags.Remove(clip);
    }

    protected internal override void LateUpdate()
    {
        if (clip is { IsActive: true }) clip.MoveTo(clip.Position + Stage.Clock.Delta * Speed);
        if (IsRunning && IsFree) StartNext();
    }

    protected internal override void Disabled()
    {
        Leave();
        triggers.Clear();
    }

    bool IsFree => clip is not { IsActive: true } || (double.IsInfinity(clip.Length) && (triggers.Count > 0 || Rest != lastRest));

    Func<Tween> Rest
    {
        get
        {
            foreach (var (name, build) in Clips)
            {
                if (flags.Contains(name)) return build;
            }

            return rest;
        }
    }

    void StartNext()
    {
        Leave();
        lastRest = Rest;
        var build = lastRest;
        if (triggers.Count > 0)
        {
            build = Clips[triggers[0]];
            triggers.RemoveAt(0);
        }

        clip = Build(build);
        clip.IsPart = true;
        clip.MoveTo(0);
    }

    /// <summary>Rewinds an interrupted clip, so that the next one doesn't start from an intermediate pose.</summary>
    void Leave()
    {
        var last = clip;
        clip = null;
        if (last is not { IsActive: true }) return;
        if (last.Position < last.Length - Clock.Slack) last.Renew();
        last.Stop();
    }

    Tween Build(Func<Tween> build)
    {
        try
        {
            return build();
        }
        catch (Exception exception)
        {
            Log.Error($"A clip of '{Node.Path}' can't be played, so it stands still instead", exception);
            return EmptyClip();
        }
    }

    bool HasClip(string name)
    {
        if (Clips.ContainsKey(name)) return true;
        Log.Error($"The animator has no clip '{name}', only {string.Join(", ", Clips.Keys)}.");
        return false;
    }

    static Tween EmptyClip() => Motions.Steps(1, static _ => { }).Loop();
}
