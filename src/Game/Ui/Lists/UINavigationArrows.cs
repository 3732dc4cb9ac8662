/*
 * Points the player to entries with a call to action that lie out of sight in a
 * ScrollableDynamicList. SetScroll subscribes UpdateArrows to the list's Changed event, and from
 * then on the arrows fade in or out by whether TopItem and BottomItem find an entry. A click
 * passes the entry to the list's ScrollTo. Destroying the component detaches it from the list.
 */
namespace Kestova.Game.Ui;

/// <summary>
/// Arrows at both ends of a long list. Each shows while an entry beyond that end has a call to action, and scrolls to the
/// nearest one.
/// </summary>
public sealed class UINavigationArrows : Component
{
    const float Size = 120, Seconds = 0.3f;

    readonly Arrow top, bottom;
    ScrollableDynamicList? currentScroll;

    public UINavigationArrows()
    {
        // The list and its item are looked up at the click, not here, so the same arrows work for
        // whichever list is set later.
        top = new(Layout.At(0.5f, 1, Size, Size).Move(0, -20), 90, () => ScrollToItem(currentScroll?.TopItem));
        bottom = new(Layout.At(0.5f, 0, Size, Size).Move(0, 20), -90, () => ScrollToItem(currentScroll?.BottomItem));
    }

    /// <summary>Attaches the arrows to another list, which must occupy the same area.</summary>
    public void SetScroll(ScrollableDynamicList? scroll)
    {
        // Unsubscribing first keeps the old list from driving the arrows, and setting the same
        // list twice still leaves one subscription.
        if (currentScroll is not null) currentScroll.Changed -= UpdateArrows;
        currentScroll = scroll;
        if (currentScroll is not null) currentScroll.Changed += UpdateArrows;
        UpdateArrows();
    }

    protected override void Created()
    {
        Node.Add(top.Node);
        Node.Add(bottom.Node);
    }

    protected override void Destroyed() => SetScroll(null);

    void UpdateArrows()
    {
        // The pattern also fails for a null list, so SetScroll(null) hides both arrows.
        top.IsShown = currentScroll is { IsRunning: true, TopItem: not null };
        bottom.IsShown = currentScroll is { IsRunning: true, BottomItem: not null };
    }

    void ScrollToItem(ScrollableListElement? item)
    {
        if (item is not null) currentScroll!.ScrollTo(item, Seconds);
    }

    sealed class Arrow
    {
        readonly Group group = new() { Opacity = 0, Interactable = false, BlocksInput = false };
        Tween? fade;

        public Arrow(Layout layout, float rotation, Action click)
        {
            var sign = new Node("Sign", Layout.Size(64, 64)) { new Picture("arrow") { Touchable = false } };
            sign.Rotation = rotation;
            Node = new("Arrow", layout) { group, new Panel(Surfaces.Badge), new Button(click) { Repeats = true }, sign, RedDot.Build(Layout.At(1, 1, 46, 46)) };
        }

        public Node Node { get; }

        public bool IsShown
        {
            get;
            set
            {
                // Changed comes repeatedly while the list scrolls; without this check each call
                // would restart the fade.
                if (field == value) return;
                field = group.Interactable = group.BlocksInput = value;
                fade?.Stop();
                fade = group.FadeTo(value ? 1 : 0, Seconds).Ease(Ease.OutCirc);
            }
        }
    }
}
