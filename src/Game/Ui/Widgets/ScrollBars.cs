namespace Kestova.Game.Ui;

/// <summary>The bar beside a list. It hides while all of the list is seen.</summary>
public static class ScrollBars
{
    public static Node Build(ScrollView view, Layout layout)
    {
        var handle = new Node("Handle") { new Panel(Surfaces.ScrollHandle) };
        view.Bar = new(handle);
        return new("Scroll bar", layout) { new Panel(Surfaces.ScrollTrack), view.Bar, handle };
    }
}
