/*
 * Builds a grid of cells in which each row plays one item animation and each column catches it at
 * a later age, so that one picture taken at Moment shows its whole course. Build calls Show once
 * for each row; Show makes the cells, puts an item into each and schedules the animation with
 * Motions.After. The rows share the counter line, so the order of the calls is the order on the
 * screen. The items come from ResourcesPack.instance, which has to be there before Build runs.
 */
using System.Numerics;
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Item animations: each row shows one animation, and each cell a later moment of it.</summary>
static class ItemMotionsScene
{
    public const float Moment = 1;

    const int Moments = 7;
    const float Side = 150;

    public static Exhibit[] Exhibits => [new("Item motions", Build, Moment)];

    public static Node Build()
    {
        var pack = ResourcesPack.instance;
        var scene = new Node("Item motions", Layout.Fill()) { new Panel(new() { Top = "#F9D9A6", Bottom = "#EFC283" }) };
        var line = 0;
        Show("Thrown from below left", 0.08f, static item => item.StartSpawnFx(item.Node.WorldPosition + new Vector2(-0.6f, -0.7f)));
        Show("Thrown from above right", 0.08f, static item => item.StartSpawnFx(item.Node.WorldPosition + new Vector2(0.6f, 0.7f)));
        Show("Picked up and put down", 0.06f, static item =>
        {
            // With a step of 0.06 the cells catch ages of 0.03, 0.09, 0.15, 0.21 and so on, so the
            // first three come before the release at 0.2 and the other four after it.
            item.Pop(true);
            Motions.After(0.2f, () => item.Pop(false));
        });
        Show("Merged", 0.09f, static item => item.AppearFromMerge());
        Show("Selected", 0.07f, static item => item.Select(true, default));
        Show("Hinted", 0.1f, static item => item.SetSuggestedMerge(true, null));
        Show("Opened", 0.14f, static item => item.DestroyWithAnim(default), isBoxed: true);
        return scene;

        void Show(string title, float step, Action<Item> move, bool isBoxed = false)
        {
            var plant = pack.GetItemObjectByCode("dr5")!;
            // Rows lie 300 apart: the first starts at -90, the second at -390. The counter has
            // moved on after this line.
            var top = -90 - 300 * line++;
            scene.Add(new Node(title, Layout.Top(50, 60).Move(0, top + 56)) { new Label(Theme.Faint, title) { Align = new(0, 0.5f) } });
            for (var i = 0; i < Moments; i++)
            {
                var cell = Cell.Build(Side);
                var layer = new Node("Items", Layout.Size(Side, Side));
                scene.Add(new Node("Cell", Layout.At(0, 1, Side, Side).Move(52 + i * (Side + 14), top)) { new Panel(Surfaces.LightCell), cell.Node, layer });
                cell.SetupFields(layer, layer);
                // As line is already advanced, the first row passes 10 to 16 and the second 20 to
                // 26, so no two items get the same number.
                var item = ItemKindsScene.Put(isBoxed ? plant.currentItemData.CloneAsBoxed(plant) : plant.currentItemData.Clone(), cell, 10 * line + i);
                // Later cells start earlier and are therefore older at Moment. With a step of 0.14
                // the last one starts at 1 - 6.5 * 0.14 = 0.09; a step above about 0.153 would
                // make the delay negative.
                Motions.After(Moment - (i + 0.5f) * step, () => move(item)).Of(cell);
            }
        }
    }
}
