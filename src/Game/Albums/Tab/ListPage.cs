using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>A long list that fills its node, with arrows to the entries out of sight that wait for the player.</summary>
public abstract class ListPage(bool inverted = false) : Component
{
    const float ScrollSeconds = 0.3f;

    public ScrollableDynamicList List { get; } = new(inverted) { StartIndent = 24, EndIndent = 24 };

    /// <summary>Fills the visible entries anew.</summary>
    public void Refresh()
    {
        foreach (var element in List.Elements) element.Refresh();
        List.UpdateLayout();
    }

    protected override void Created()
    {
        var arrows = new UINavigationArrows();

        // An invisible panel lets the player drag between the entries.
        Node.Add(new Node("List", Layout.Fill()) { new Panel(Surfaces.Card) { Alpha = 0 }, List });
        Node.Add(new Node("Arrows", Layout.Fill()) { arrows });
        arrows.SetScroll(List);
    }

    protected void ScrollTo(ScrollableListElement? element, bool animate)
    {
        if (element is not null) List.ScrollTo(element, animate ? ScrollSeconds : 0);
    }
}

/// <summary>A list entry of a fixed height.</summary>
/// <param name="hasCTA">Whether it has something for the player.</param>
sealed class ListEntry<TView>(float height, Action<TView> fill, Func<bool>? hasCTA = null) : ScrollableListElement<TView>
    where TView : Component, new()
{
    public override bool HasCTA => hasCTA?.Invoke() ?? false;

    protected internal override float GetHeight(float width) => height;

    protected override TView BuildView() => new();

    protected override void Fill(TView view) => fill(view);
}

/// <summary>A list row with a heading between two ornaments.</summary>
sealed class ListHeading : Component
{
    public const float Height = 110;

    readonly Label label = new(Theme.Heading) { Touchable = false };

    public static ScrollableListElement Entry(LocalizedText words, float height = Height) =>
        new ListEntry<ListHeading>(height, view => view.label.LocalizedText = words);

    protected override void Created()
    {
        Node.Add(AlbumLook.Icon("album ornament", Layout.At(0, 0.5f, 170, 44).Move(40, 0)));
        Node.Add(AlbumLook.Icon("album ornament", Layout.At(1, 0.5f, 170, 44).Move(-40, 0)));
        Node.Add(new Node("Text", Layout.Fill(230, 0, 230, 0)) { label });
    }
}
