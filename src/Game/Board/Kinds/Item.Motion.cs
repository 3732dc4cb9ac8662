using System.Numerics;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>An item's animations: lifting, placing, spawning and merging.</summary>
public abstract partial class Item
{
    public const float MERGE_X_SCALE = 1.2f, MERGE_X_Move = 0.2f;
    public const float MERGE_16_9_SCALE = 1.1f, MERGE_16_9_Move = 0.1f;
    public const float BACKGROUND_ANIMATION_REPEAT_TIME = 0.15f;
    public const float SWAP_TIME = 0.25f;

    /// <summary>The scale of a dragged item.</summary>
    const float Lifted = 1.1f;

    /// <summary>The sparks' scale; they are designed for a cell 1.5 times as large.</summary>
    const float SparksSize = 0.66f;

    Tween? selectTween, suggestedTween, spawnMoveX;
    float mergeScale = MERGE_X_SCALE, mergeMove = MERGE_X_Move;

    public Vector2 GetPosition() => Node.Position;

    public void SetPosition(Vector2 position) => Node.Position = position;

    /// <summary>Snaps the item back to its cell.</summary>
    public void ResetPosition()
    {
        if (Cell is not null) Node.WorldPosition = Cell.Node.WorldPosition;
    }

    public void SetTransparency(float alpha)
    {
        Stage.Tweens.StopAll(itemCanvasGroup);
        itemCanvasGroup.FadeTo(alpha, 0.2f);
    }

    /// <summary>Leans towards its merge partner while the hint is shown.</summary>
    /// <param name="soundCall">Called at the start of each round.</param>
    public virtual void SetSuggestedMerge(bool suggest, Action? soundCall)
    {
        if (Cell is null)
        {
            DebugEx.LogError(LogModule.GameState, "SetSuggestedMerge cell is null");
            return;
        }

        suggestedTween?.Stop();
        suggestedTween = null;
        if (suggest)
        {
            selectTween?.Stop();
            Stage.Tweens.StopAll(Node);
        }

        StopMotions();
        if (!suggest) return;
        soundCall?.Invoke();
        suggestedTween = new Sequence(Node)
            .Append(Node.ScaleTo(mergeScale, 0.3f).Ease(Ease.OutCirc).Loop(4, backAndForth: true))
            .Join(Node.MoveBy(new(0, Units(mergeMove)), 0.3f).Ease(Ease.OutCirc).Loop(4, backAndForth: true))
            .Wait(3)
            .Loop()
            .OnRound(() => soundCall?.Invoke())
            .OnStop(StopMotions);
    }

    /// <summary>Animates the item in an arc from a world position to its current one.</summary>
    public virtual void StartSpawnFx(Vector2? sourcePos)
    {
        if (sourcePos is not { } source) return;
        Pop(true);
        var target = Node.Position;
        var distance = Vector2.Distance(source, Node.WorldPosition);
        var time = FlightTime(distance);
        Node.WorldPosition = source;
        Node.Scale = Vector2.Zero;
        Node.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
        if (target.Y <= Node.Y)
        {
            Node.MoveYTo(Node.Y + Units(0.5f), 0.4f * time).Ease(Ease.OutCubic);
            Node.MoveYTo(target.Y, 0.6f * time).Ease(Ease.InSine).Delay(0.4f * time);
            spawnMoveX = Node.MoveXTo(target.X, time).Ease(Ease.InOutSine);
        }
        else
        {
            Node.MoveYTo(target.Y, time).Ease(Ease.OutSine);
            spawnMoveX = Node.MoveXTo(target.X, time).Ease(Ease.InCirc);
        }

        spawnMoveX.OnDone(Land);
    }

    /// <summary>Slides to a cell.</summary>
    public virtual void AnimatePlacing(Cell target, Action? callback)
    {
        placing = true;
        Stage.Tweens.StopAll(Node, finish: true);
        Node.MoveWorldTo(target.Node.WorldPosition, SWAP_TIME).Ease(Ease.OutCirc).OnDone(() =>
        {
            Pop(false);
            placing = false;
            callback?.Invoke();
        });
    }

    /// <summary>Lifts the item above all others, or puts it down on its cell, which may have moved with the field.</summary>
    public void Pop(bool pop)
    {
        if (Cell is null) return;
        var layer = pop ? Cell.topField : Cell.bottomField;
        if (Node.Parent != layer) layer.Adopt(Node);
        if (!pop) ResetPosition();
        Node.Scale = Vector2.One;
        Lift(pop);
    }

    /// <summary>Shrinks the item towards a world position, such as its merge partner, and removes it.</summary>
    public virtual void DestroyWithAnim(Vector2 mergePos)
    {
        isAlive = false;
        if (isLocked) ShowEffect(FXType.BagUnlock);
        Stage.Tweens.StopAll(Node);
        Node.ScaleTo(0, 0.09f).Ease(Ease.InCirc);
        Node.MoveWorldTo(mergePos, 0.1f).Ease(Ease.InCirc).OnDone(ReturnToPool);
    }

    /// <summary>Fades the item out and removes it.</summary>
    public void Fade(float duration)
    {
        shadow.FadeTo(0, duration);
        mainIconImage.FadeTo(0, 0.7f * duration).Ease(Ease.InCirc).Delay(0.3f * duration).OnDone(ReturnToPool);
    }

    /// <summary>Plays the merge animation: the item scales up with a squash and emits sparks in its chain's colour.</summary>
    public void AppearFromMerge()
    {
        Node.Scale = Vector2.Zero;
        Node.ScaleTo(1, 0.4f).Ease(Ease.OutBack).Delay(0.1f);
        Motions.After(0.1f, () =>
        {
            ThrowSparks();
            Squeeze(0.3f, 0.45f);
        }).Of(Node);
    }

    /// <summary>Plays a short scale punch, independently of other animations.</summary>
    public void Punch()
    {
        Stage.Tweens.StopAll(Body);
        Body.Scale = Vector2.One;
        Body.PunchScale(new(0.35f), 0.4f, vibrato: 1);
    }

    /// <summary>Scales the hint animation to the screen, now and on every resize.</summary>
    public void AdaptAnimationForResolution()
    {
        IPhoneXScale.onAspectRatioSelect -= FitHint;
        IPhoneXScale.onAspectRatioSelect += FitHint;
        FitHint(IPhoneXScale.aspectRatio);
    }

    internal static float FlightTime(float distance) => Math.Clamp(0.125f * MathF.Sqrt(2 * distance), 0.3f, 0.6f);

    protected override void Destroyed() => IPhoneXScale.onAspectRatioSelect -= FitHint;

    private protected void BaseSelect(bool withAnim)
    {
        if (!Node.IsLive) return;
        selected = true;
        if (!withAnim) return;
        Stage.Tweens.StopAll(Node, finish: true);
        StopMotions();
        selectTween = Node.ScaleTo(0.8f, 0.2f).Ease(Ease.OutCirc).Loop(2, backAndForth: true);
    }

    /// <summary>Plays a squash-and-spring animation in place.</summary>
    private protected void Squeeze(float strength, float seconds)
    {
        Stage.Tweens.StopAll(Body);
        Body.Scale = new(1 + strength, 1 - strength);
        Body.ScaleTo(1, seconds).Ease(Ease.OutElastic);
    }

    void ThrowSparks()
    {
        var color = ChainColors.Of(chainName);
        var wave = new Particles(Effects.MergeWave(color));
        var sparks = new Particles(Effects.Merge(color));
        var (behind, before) = (new Node("Wave", Layout.Size(1, 1)) { wave }, new Node("Sparks", Layout.Size(30, 30)) { sparks });
        behind.Scale = before.Scale = new(SparksSize);
        Node.Add(behind);
        Node.Add(before);
        behind.MoveToBack();
        wave.Play();
        sparks.Play();
        Motions.After(1, () =>
        {
            behind.Destroy();
            before.Destroy();
        }).Of(Node);
    }

    void FitHint(AspectRatio ratio) =>
        (mergeScale, mergeMove) = ratio is AspectRatio.standard ? (MERGE_16_9_SCALE, MERGE_16_9_Move) : (MERGE_X_SCALE, MERGE_X_Move);

    void StopMotions()
    {
        ResetPosition();
        Node.Scale = Vector2.One;
    }

    void Land()
    {
        StartBubbleFx();
        Pop(false);
        Squeeze(0.16f, 0.5f);
    }

    /// <summary>Resets the transforms before the view is reused.</summary>
    void ResetPose()
    {
        StopLift();
        Body.Scale = Vector2.One;
        shadow.Alpha = 1;
        shadow.Node.Y = 0;
    }

    void StopLift()
    {
        Stage.Tweens.StopAll(Body);
        Stage.Tweens.StopAll(shadow);
        Stage.Tweens.StopAll(shadow.Node);
    }

    /// <summary>Moves the shadow away from a lifted item, and back when it is put down.</summary>
    void Lift(bool isUp)
    {
        StopLift();
        Body.ScaleTo(isUp ? Lifted : 1, isUp ? 0.1f : 0.25f).Ease(isUp ? Ease.OutQuad : Ease.OutBack);
        shadow.FadeTo(isUp ? 0.55f : 1, 0.12f);
        shadow.Node.MoveYTo(isUp ? -16 : 0, 0.12f);
    }
}
