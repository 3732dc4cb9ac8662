using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Content;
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

/// <summary>The hedgehog, or a villager in his place, who says in a speech bubble what there is to do.</summary>
sealed class MascotPopup : Component
{
    const float HedgehogSize = 400, Width = 1130, Height = 640;

    /// <summary>The height with the bubble beside the speaker, which fits above or below a popup.</summary>
    const float FlatHeight = 400;

    /// <summary>The room that is left around a target for the hand.</summary>
    const float HandRoom = 150;

    /// <summary>The room that is left below the button for the hand that points at it.</summary>
    const float ButtonRoom = 120;

    /// <summary>The distance from the screen's edges, and between the heights that are tried.</summary>
    const float Margin = 40;

    readonly SpeechBubble speech = new("", tail: 0.06f);
    readonly Hedgehog hedgehog = Hedgehog.Cheerful(Layout.At(0, 0, HedgehogSize, HedgehogSize));
    readonly Picture host = new((Sprite?)null) { Touchable = false };
    readonly Node hostPlace;
    readonly Node bubble;
    readonly Node talk;
    readonly Node tapLayer;

    public MascotPopup()
    {
        hostPlace = new("Host", Layout.At(0, 0, HedgehogSize, HedgehogSize)) { host };
        bubble = new("Bubble", Layout.Fill()) { speech };
        GoOnButton = new("Go on")
        {
            new ButtonFace(MergeLocalization.Localized("ui_continue"), Surfaces.Go),
            new Button(Continue) { Role = ButtonRole.Continue },
        };
        var speaker = new Node("Speaker", Layout.Fill()) { new Group { BlocksInput = false }, hedgehog.Node, hostPlace, bubble };
        talk = new("Talk") { speaker, GoOnButton };
        tapLayer = new("Tap layer", Layout.Fill()) { new Panel(new() { Top = Color.Clear, Bottom = Color.Clear }), new Tap(Continue) };
        talk.Active = tapLayer.Active = false;
    }

    /// <summary>The button that leads on. A tap beside it does the same.</summary>
    public Node GoOnButton { get; }

    /// <summary>Whether the player has tapped since the bubble began to wait for it.</summary>
    public bool WasTapped { get; private set; }

    static Layout AboveSpeaker => Layout.Fill(HedgehogSize / 2, 0, 0, HedgehogSize + 10);

    static Layout BesideSpeaker => Layout.Fill(HedgehogSize - 70, 0, 0, 160);

    public void Say(LocalizedText words, FTUESpeechBubblePosition position)
    {
        var isAlone = position is FTUESpeechBubblePosition.OverGoalsPopup_Top;
        (hedgehog.Node.Active, hostPlace.Active, GoOnButton.Active) = (!isAlone, false, false);
        Show(words, isAlone ? Layout.Fill() : AboveSpeaker, position switch
        {
            FTUESpeechBubblePosition.PosTop => Layout.Size(Width, Height).Move(0, 374),
            FTUESpeechBubblePosition.OverGoalsPopup_Bottom => Layout.Size(Width, Height).Move(0, -764),
            FTUESpeechBubblePosition.OverGoalsPopup_Middle => Layout.Size(1000, 620).Move(0, -170),
            FTUESpeechBubblePosition.OverGoalsPopup_Top => Layout.Size(860, 200).Move(0, 443),
            _ => Layout.At(0.5f, 0, Width, Height).Move(0, 60),
        });
    }

    /// <summary>Speaks at the height at which it covers least of the targets, and of the popup that they are in.</summary>
    /// <param name="speaker">The picture of a villager; none for the hedgehog.</param>
    /// <param name="awaitsTap">Whether it catches the next tap, wherever that is.</param>
    public void SayBeside(LocalizedText words, string? speaker, bool awaitsTap, Node target, Node second)
    {
        if (speaker is not null) host.Sprite = Stage.Pictures[speaker];
        (hedgehog.Node.Active, hostPlace.Active) = (speaker is null, speaker is not null);
        var isInPopup = target.GetAbove<UIPopup>() is not null;
        var (height, layout) = isInPopup ? (FlatHeight, BesideSpeaker) : (Height, AboveSpeaker);
        GoOnButton.Layout = Layout.At(1, 0, 340, 120).Move(-30, isInPopup ? 30 : HedgehogSize - 120);
        GoOnButton.Active = tapLayer.Active = awaitsTap;
        Show(words, layout, Layout.Size(Width, height).Move(0, FindY(height, SpanOf(target), SpanOf(second), isInPopup, awaitsTap ? ButtonRoom : 0)));
    }

    public void Hide()
    {
        tapLayer.Active = WasTapped = false;
        Stage.Tweens.StopAll(talk);
        talk.ScaleTo(0, 0.2f).Ease(Ease.InCirc).OnDone(() => talk.Active = false);
    }

    protected override void Created()
    {
        Node.Add(tapLayer);
        Node.Add(talk);
    }

    void Continue() => WasTapped = tapLayer.Active;

    void Show(LocalizedText words, Layout bubbleLayout, Layout layout)
    {
        SoundController.PlaySound(Tracks.Tick);
        Stage.Tweens.StopAll(talk);
        Stage.Tweens.StopAll(bubble);
        speech.LocalizedText = words;
        bubble.Layout = bubbleLayout;
        talk.Layout = layout;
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

    /// <summary>Of the free heights it takes the nearest to the targets, but the lowest for a popup.</summary>
    float FindY(float height, (float Low, float High) first, (float Low, float High) second, bool isInPopup, float roomBelow)
    {
        var reach = (Node.Height - height) / 2 - Margin;
        var lowest = roomBelow - reach;
        var heights = Enumerable.Range(0, (int)((reach - lowest) / Margin) + 1).Select(step => lowest + step * Margin);
        return heights.MinBy(y => (Overlap(y, first) + Overlap(y, second), isInPopup ? y : MathF.Abs(y - first.Low)));

        float Overlap(float y, (float Low, float High) span) =>
            Math.Max(0, Math.Min(y + height / 2, span.High + HandRoom) - Math.Max(y - height / 2, span.Low - HandRoom));
    }

    (float Low, float High) SpanOf(Node target)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        target.GetWorldCorners(corners);
        return (Node.FromWorld(corners[0]).Y, Node.FromWorld(corners[2]).Y);
    }
}
