/*
 * Lays the item sprites out on a checkerboard, a row for each chain and a column for each step.
 * Build loads and initialises the pack itself before it reads the chains, then calls Add for each
 * of them.
 */
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Every item of the game, a line for each chain: is each step richer than the one before?</summary>
public static class ItemsScene
{
    const float Cell = 140, Gap = 8;

    public static Node Build()
    {
        var pack = ResourcesPack.Load();
        pack.Init();
        var scene = new Node("Items", Layout.Fill()) { Village.BuildFar() };
        for (var row = 0; row < pack.chainObjects.Length; row++) Add(scene, pack.chainObjects[row], row);
        return scene;
    }

    static void Add(Node scene, ChainObject chain, int row)
    {
        for (var column = 0; column < chain.currentItems.Length; column++)
        {
            // Cells repeat every 148, so row 1, column 2 lands at x 396 and y -208.
            var place = Layout.At(0, 1, Cell, Cell).Move(100 + column * (Cell + Gap), -60 - row * (Cell + Gap));
            var cell = new Node("Cell", place) { new Panel((row + column) % 2 == 0 ? Surfaces.LightCell : Surfaces.DarkCell) };
            // A step without an item keeps its bare cell; otherwise the picture joins the cell
            // when the callback delivers the sprite.
            chain.GetItemAt(column)?.currentItemData.GetSprite(sprite => cell.Add(Items.Free(sprite!.Name, Layout.Fill(12))));
            scene.Add(cell);
        }
    }
}
