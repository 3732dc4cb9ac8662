/*
 * Lists the item chains from ResourcesPack on eight pages of twelve rows. Each page is an exhibit
 * whose Build takes its slice of the chains and has Add draw a caption with a row of cells below
 * it. ResourcesPack must be loaded before Build runs.
 */
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Every item chain, one per row, to check that each level looks richer than the last and distinct from its neighbours.</summary>
static class ChainsScene
{
    const float Cell = 126, Gap = 6, Caption = 46, Edge = 24;
    const int Pages = 8, RowsOnAPage = 12;

    public static Exhibit[] Exhibits => [.. Enumerable.Range(0, Pages).Select(static page => new Exhibit($"Chains {page + 1}", () => Build(page)))];

    public static Node Build(int page)
    {
        var pack = ResourcesPack.instance;
        // More than 8 * 12 = 96 chains would drop off the last page unnoticed, so every page
        // refuses to build instead.
        if (pack.chainObjects.Length > Pages * RowsOnAPage) throw new InvalidOperationException("The chains need another page.");
        var scene = new Node("Chains", Layout.Fill()) { new Panel(new() { Top = "#FFF6E0", Bottom = "#FBE7C3" }) };
        foreach (var (row, chain) in pack.chainObjects.Skip(page * RowsOnAPage).Take(RowsOnAPage).Index()) Add(scene, chain, row);
        return scene;
    }

    static void Add(Node scene, ChainObject chain, int row)
    {
        // A row takes 126 + 46 + 6 = 178, so row 1 starts at -24 - 178 = -202.
        var top = -Edge - row * (Cell + Caption + Gap);
        scene.Add(new Node("Name", Layout.At(0, 1, 1180, Caption).Move(Edge, top))
        {
            new Label(Theme.Small, MergeLocalization.GetLocalization(chain.title)) { Align = new(0, 0.5f) },
        });
        for (var column = 0; column < chain.currentItems.Length; column++)
        {
            // The cell is added even when the chain has no item at this column, so a hole shows as
            // an empty cell.
            var layout = Layout.At(0, 1, Cell, Cell).Move(Edge + column * (Cell + Gap), top - Caption);
            var cell = new Node("Cell", layout) { new Panel((row + column) % 2 == 0 ? Surfaces.LightCell : Surfaces.DarkCell) };
            chain.GetItemAt(column)?.currentItemData.GetSprite(sprite => cell.Add(Items.Free(sprite!.Name, Layout.Fill(10))));
            scene.Add(cell);
        }
    }
}
