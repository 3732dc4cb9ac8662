using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Where the hedgehog stands to explain.</summary>
public enum FTUESpeechBubblePosition
{
    /// <summary>Below the middle of the board.</summary>
    PosBottom,

    /// <summary>Above the middle of the board, when something below it matters.</summary>
    PosTop,

    /// <summary>Below the cards in the list of orders.</summary>
    OverGoalsPopup_Bottom,

    /// <summary>Where the list of orders is empty when only one is left.</summary>
    OverGoalsPopup_Middle,

    /// <summary>Above the guests who celebrate in the list when all are served. The hedgehog is among them already.</summary>
    OverGoalsPopup_Top,
}

/// <summary>The hedgehog, who says in a speech bubble what there is to do.</summary>
sealed class MascotPopup : Component
{
    const float HedgehogSize = 400, Width = 1130, Height = 640;

    readonly SpeechBubble speech = new("", tail: 0.06f);
    readonly Hedgehog hedgehog = Hedgehog.InGoodSpirits(Layout.At(0, 0, HedgehogSize, HedgehogSize));
    readonly Node bubble;
    readonly Node talk;

    public MascotPopup()
    {
        bubble = new("Bubble", Layout.Fill()) { speech };
        talk = new("Talk") { new Group { BlocksInput = false }, hedgehog.Node, bubble };
        talk.Active = false;
    }

    public void Say(Words words, FTUESpeechBubblePosition position)
    {
        SoundController.PlaySound(Tracks.Tick);
        Stage.Tweens.StopAll(talk);
        Stage.Tweens.StopAll(bubble);
        speech.Words = words;
        Place(position);
        if (talk.Active)
        {
            talk.Scale = bubble.Scale = Vector2.One;
            bubble.PunchScale(new(-0.06f), 0.5f, vibrato: 6);
        }
        else
        {
            talk.Active = true;
            talk.Scale = default;
            talk.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
        }

        hedgehog.Animator.SetTrigger("Happy1");
    }

    public void Hide()
    {
        Stage.Tweens.StopAll(talk);
        talk.ScaleTo(0, 0.2f).Ease(Ease.InCirc).OnDone(() => talk.Active = false);
    }

    protected override void Created() => Node.Add(talk);

    void Place(FTUESpeechBubblePosition position)
    {
        var isAlone = position is FTUESpeechBubblePosition.OverGoalsPopup_Top;
        hedgehog.Node.Active = !isAlone;
        bubble.Layout = isAlone ? Layout.Fill() : Layout.Fill(HedgehogSize / 2, 0, 0, HedgehogSize + 10);
        talk.Layout = position switch
        {
            FTUESpeechBubblePosition.PosTop => Layout.Size(Width, Height).Move(0, 374),
            FTUESpeechBubblePosition.OverGoalsPopup_Bottom => Layout.Size(Width, Height).Move(0, -764),
            FTUESpeechBubblePosition.OverGoalsPopup_Middle => Layout.Size(1000, 620).Move(0, -170),
            FTUESpeechBubblePosition.OverGoalsPopup_Top => Layout.Size(860, 200).Move(0, 488),
            _ => Layout.At(0.5f, 0, Width, Height).Move(0, 60),
        };
    }
}
