namespace Kestova.Game.Ui;

/// <summary>The looks of an item in a cell: free, locked or boxed.</summary>
public static class Items
{
    /// <summary>Builds a movable item with a soft shadow.</summary>
    public static Node Free(string picture, Layout layout) => Free(new Picture(picture), layout);

    /// <summary>Builds a movable item whose picture may change.</summary>
    public static Node Free(Picture picture, Layout layout) => Build(layout, picture);

    /// <summary>
    /// Builds a locked item: greyed, with a lock in the corner. Some colour shows through so that the chain is recognizable.
    /// </summary>
    public static Node Locked(string picture, Layout layout)
    {
        var item = Build(layout, new(picture) { Alpha = 0.38f }, new(picture) { Alpha = 0.26f, IsGrey = true });
        item.Add(new Node("Lock", Layout.At(1, 0, 54, 54).Move(10, -8)) { new Picture("lock") { Touchable = false } });
        return item;
    }

    /// <summary>Builds a boxed item, whose content is hidden.</summary>
    public static Node Boxed(Layout layout) => Build(layout, new Picture("📦") { Alpha = 0.8f });

    static Node Build(Layout layout, params ReadOnlySpan<Picture> pictures)
    {
        var item = new Node("Picture", Layout.Fill());
        foreach (var picture in pictures)
        {
            picture.Touchable = false;
            item.Add(picture);
        }

        return new("Item", layout)
        {
            new Node("Shadow", new(new(0.04f, -0.05f), new(0.96f, 0.2f), new(0.5f), default, default))
            {
                new Picture("shadow") { FitMode = FitMode.Stretch, Touchable = false },
            },
            item,
        };
    }
}
