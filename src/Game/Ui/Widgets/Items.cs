namespace Kestova.Game.Ui;

/// <summary>The looks of an item in a cell: free, locked or boxed.</summary>
public static class Items
{
    /// <summary>Free to be moved, on its soft shadow.</summary>
    public static Node Free(string picture, Layout layout) => Free(new Picture(picture), layout);

    /// <summary>The same for a picture that may change.</summary>
    public static Node Free(Picture picture, Layout layout) => Build(layout, picture);

    /// <summary>Pale, with a lock in the corner. Some of its colour shines through the grey, which tells its chain.</summary>
    public static Node Locked(string picture, Layout layout)
    {
        var item = Build(layout, new(picture) { Alpha = 0.38f }, new(picture) { Alpha = 0.26f, IsGrey = true });
        item.Add(new Node("Lock", Layout.At(1, 0, 54, 54).Move(10, -8)) { new Picture("lock") { Touchable = false } });
        return item;
    }

    /// <summary>Still packed, so that nobody sees what it is.</summary>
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
            new Node("Shadow", new(new(0.04f, -0.05f), new(0.96f, 0.2f), new(0.5f), default, default)) { new Picture("shadow") { Fitting = Fitting.Stretch, Touchable = false } },
            item,
        };
    }
}
