/*
 * Sets up a row of five cells under a bare board node, so tests can put items on it and drive them
 * directly. The constructor prepares the currency, the energy mode and the current screen before
 * it builds the cells. Tests then get data from Describe and hand it to Put, which wires the item
 * to its cell and to the row. Codes of what containers spawn gather in Dropped, which Reload does
 * not clear.
 */
using System.Numerics;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>A row of cells with items on them, without the game's rules.</summary>
public abstract class ItemsFixture : ContentFixture
{
    readonly Node layer = new("Items", Layout.Fill());
    readonly Cell[] cells = [.. Enumerable.Range(0, 5).Select(static _ => Cell.Build(160))];

    protected ItemsFixture()
    {
        CurrencyManager.Init();
        Remote.Send();
        ContainerDataStorage.EnergyConsumptionMode = EnergyConsumptionMode.Single;
        GameScreensTranslator.SetCurrentGameScreen(GameScreen.gameplay);
        var board = new Node("Board") { new Canvas(new(Theme.Width, Theme.Height)) };
        for (var x = 0; x < cells.Length; x++)
        {
            board.Add(cells[x].Node);
            cells[x].SetupFields(layer, layer);
            cells[x].SetCoordinates(x, 0);
            // The row is centred on the middle cell: x runs from -320 for cell 0, over 0 for cell
            // 2, to 320 for cell 4.
            cells[x].SetPosition(new(160 * (x - 2), 0));
        }

        board.Add(layer);
        Stage.Root.Add(board);
    }

    protected List<string> Dropped { get; } = [];

    protected Cell this[int x] => cells[x];

    /// <summary>The catalogue's item, changed for the test.</summary>
    protected ItemData Describe(string code, Action<ItemData>? change = null)
    {
        // The change is made to a clone, so it does not reach the item data that other tests read.
        var data = Item(code).currentItemData.Clone();
        change?.Invoke(data);
        return data;
    }

    /// <summary>Creates the item as loading a field does, with the state saved for its id.</summary>
    protected T Put<T>(ItemData data, int x = 0, int id = 100) where T : Item
    {
        var item = Kestova.Game.Board.Item.Build(data.itemType);
        layer.Add(item.Node);
        item.SetCell(cells[x], true);
        cells[x].SetItem(item);
        // Both searches ignore where they are asked from and give the leftmost empty cell, or null
        // when the row is full.
        item.SetupGetFreeCellDelegate((_, _) => Array.Find(cells, static cell => cell.isEmpty));
        item.SetupGetFreeCellAroundDelegate(_ => Array.Find(cells, static cell => cell.isEmpty));
        item.SetId(id);
        item.SetItemData(data);
        item.SetLockedState(data.locked);
        if (item is ItemContainer container) container.onSpawnItem += (drop, _) => Dropped.Add(drop.itemCode);
        return (T)item;
    }

    protected ItemContainer Put(string code, Action<ItemData>? change = null, int id = 100) => Put<ItemContainer>(Describe(code, change), id: id);

    /// <summary>Closes the game for a while and loads the container again.</summary>
    protected ItemContainer Reload(ItemContainer container, double seconds)
    {
        container.ReturnToPool();
        container.Node.Destroy();
        Host.Time.Advance(TimeSpan.FromSeconds(seconds));
        // The old id is used again so that the state saved under it is found, and the container
        // comes back in cell 0.
        return Put<ItemContainer>(container.itemData, id: container.id);
    }

    protected static void TapTwice(Item item)
    {
        // Starts from an unselected item, so that the two calls below count as a first and a
        // second tap.
        item.Unselect();
        item.Select(true, Vector2.Zero);
        item.Select(true, Vector2.Zero);
    }
}
