/*
 * Keeps a pool of cells for the sections that show items. A subclass calls Add for each item and
 * then EnableSection, which leaves the section hidden if nothing was added. DisableSection hides
 * the cells and resets the count, so it has to run before the next filling.
 */
namespace Kestova.Game.Board;

/// <summary>A section with a grid of items, four per row. Cells are built on demand and reused.</summary>
public abstract class InfoPopupSectionWithItems<T>(string headerKey, float elementHeight) : InfoPopupSectionBase where T : InfoPopupElement, new()
{
    private protected const int ElementsPerLine = 4;

    const float Spacing = 20;

    readonly List<T> elements = [];
    readonly Label header = Header();
    /// <summary>
    /// Four columns with three gaps of 20 leave (1012 - 60) / 4 = 238 for each cell.
    /// </summary>
    readonly Node layoutItems = new("Items", Layout.Size(Width, elementHeight))
    {
        new Grid(ElementsPerLine, new((Width - (ElementsPerLine - 1) * Spacing) / ElementsPerLine, elementHeight)) { Spacing = Spacing },
        new Fit(width: false),
    };

    /// <summary>
    /// The first this many entries of elements are in use; the rest wait for reuse.
    /// </summary>
    int shown;

    private protected T? First => shown > 0 ? elements[0] : null;

    public override void DisableSection()
    {
        foreach (var element in elements) element.Hide();
        shown = 0;
        base.DisableSection();
    }

    protected override void Created()
    {
        base.Created();
        Node.Add(new Node("Header", Layout.Size(Width, 56)) { header });
        Node.Add(layoutItems);
    }

    /// <summary>Shows the section if it has items. A single incomplete row is centered.</summary>
    private protected override void EnableSection()
    {
        if (shown == 0) return;
        header.LocalizedText = Text(headerKey);
        // Three cells are centered, while five start at the left, including the lone one in the
        // second row.
        layoutItems.Get<Grid>()!.Align = new(shown < ElementsPerLine ? 0.5f : 0, 1);
        base.EnableSection();
    }

    /// <summary>Adds the next cell.</summary>
    private protected T Add()
    {
        if (shown == elements.Count)
        {
            var added = new T();
            elements.Add(added);
            layoutItems.Add(new Node(typeof(T).Name, Layout.Size(0, 0)) { added });
        }

        var element = elements[shown++];
        element.Node.Active = true;
        return element;
    }
}
