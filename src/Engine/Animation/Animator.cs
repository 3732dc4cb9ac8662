namespace Kestova.Engine;

/// <summary>
/// Plays the clips of something that lives on the screen. A trigger plays the clip of its name once. In between it
/// rests in the first clip whose flag is set, or else in its own resting clip. A clip that loops for ever gives way at
/// once; any other is played to its end first, so that whoever waits for one of its calls gets it.
/// </summary>
/// <param name="rest">What it does when nothing is asked of it; without one it stands still.</param>
public sealed class Animator(Func<Tween>? rest = null) : Component
{
    readonly Func<Tween> rest = rest ?? EmptyClip;
    readonly List<string> triggers = [];
    readonly HashSet<string> flags = [];

    Func<Tween>? lastRest;
    Tween? clip;

    /// <summary>
    /// Each builds its motion anew when it starts, which is also the moment to tell others that it does. The calls of a
    /// <see cref="Sequence"/> are made once in each run, whether or not anything is drawn.
    /// </summary>
    public OrderedDictionary<string, Func<Tween>> Clips { get; } = [];

    /// <summary>How fast the clips run; 2 is twice as fast.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Plays a clip as soon as the one under way lets it.</summary>
    public void SetTrigger(string clip)
    {
        if (HasClip(clip) && !triggers.Contains(clip)) triggers.Add(clip);
    }

    /// <summary>Takes a trigger back, if its clip hasn't begun.</summary>
    public void ResetTrigger(string clip) => triggers.Remove(clip);

    /// <summary>Says whether a clip is one to rest in. Of several, the one that stands first among the clips is.</summary>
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

    /// <summary>What is cut short is undone, so that the next clip doesn't start from half a jump.</summary>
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
