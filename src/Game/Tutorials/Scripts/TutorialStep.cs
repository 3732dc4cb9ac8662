using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>One thing that a tutorial asks of the player.</summary>
/// <param name="FindTarget">
/// Finds what is to be touched, in each frame anew, since a view may be rebuilt during the step. Null while the tutorial waits for
/// the game.
/// </param>
sealed record TutorialStep(Func<Node?>? FindTarget, string? Text, Func<bool>? Until)
{
    public Node? Target => FindTarget?.Invoke();

    /// <summary>Where the target is to be dragged.</summary>
    public Node? End { get; init; }

    public LockUIFlags Unlocked { get; init; }

    /// <summary>The cells that take input.</summary>
    public Int2[] Cells { get; init; } = [];

    /// <summary>The hand taps the target's middle, since there are no words on it to cover.</summary>
    public bool IsTap { get; init; }

    /// <summary>The target is only shown, and a tap anywhere leads on.</summary>
    public bool IsRemark { get; init; }

    /// <summary>Whether a touch on the target would reach it now.</summary>
    public bool IsReachable
    {
        get
        {
            if (Target is not { IsLive: true } target) return false;
            if (IsRemark) return true;
            if (!target.IsInteractable || target.Get<Cell>() is { isEmpty: true }) return false;
            if (target.GetAbove<FramedPopup>() is { AnimationInProgress: true }) return false;
            if (OpenedPopupTracker.anyPopupsOpened && !IsInOpenPopup) return false;
            var stage = Stage.Current;
            return IsInside(stage.Pointer.Find(stage.Screen.FromWorld(target.WorldCenter)), target);
        }
    }

    public bool IsInOpenPopup => OpenedPopupTracker.lastOpenedPopup is { } popup ? IsInside(Target, popup) : Target?.GetAbove<UIPopup>() is not null;

    /// <summary>True in the frame in which a tap on the target ends.</summary>
    public bool IsTapped => End is null && Stage.Current.Pointer is { WentUp: true, HasMoved: false } pointer && pointer.IsOver(Target!);

    /// <summary>
    /// What could take the target out of reach: the list that it is in, or the buttons and the backdrop through which the player could
    /// leave its popup.
    /// </summary>
    public IEnumerable<Component> OtherControls => IsRemark || Target?.GetAbove<UIPopup>()?.Node is not { } popup
        ? List is { On: true } list ? [list] : []
        : popup.AllBelow<Button>().Concat<Component>(popup.AllBelow<Tap>())
            .Where(control => control.On && !IsInside(control.Node, Target) && !IsInside(Target, control.Node));

    ScrollView? List => Target?.GetAbove<ScrollView>();

    /// <summary>Scrolls to the target, which the player may have swiped out of sight before.</summary>
    public void Reveal()
    {
        if (List is { } list) list.Position = list.PositionOf(Target!);
    }

    static bool IsInside(Node? node, Node ancestor) => node is not null && (node == ancestor || IsInside(node.Parent, ancestor));
}
