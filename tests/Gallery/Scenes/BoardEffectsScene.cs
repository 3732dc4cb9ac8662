/*
 * Lays out small cells in rows of three over a hazy village and plays one board effect in each.
 * Build calls Add once per effect, and Add hands the cell and its item to a callback that starts
 * the effect. Short effects go through Repeat, which replays them every 1.6 seconds; the clock,
 * glow and spark are started once. The shared index gives each new cell the next place.
 */
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The short effects of the board, again and again.</summary>
static class BoardEffectsScene
{
    const float Cell = 160, Round = 1.6f;

    public static Exhibit[] Exhibits => [new("Board effects", Build, Seconds: 0.3)];

    public static Node Build()
    {
        var cells = new Node("Places", Layout.Fill());
        var scene = new Node("Board effects", Layout.Fill()) { Village.BuildHazy(), new FXManager(), cells };
        var index = 0;
        foreach (var share in new[] { 0.25f, 0.6f, 0.9f }) Add("🧺", (_, item) => ShowClock(item, share));
        // The last value of FXType is left out.
        foreach (var type in Enum.GetValues<FXType>()[..^1]) Add("🍯", (cell, _) => Repeat(cell, () => FXManager.Spawn(type, cell.WorldPosition, cell)));
        Add("⚡", static (_, item) => Repeat(item, Explode(item)));
        Add("🧊", static (cell, _) =>
        {
            var glow = FXEnergyGenerator.Build(Layout.Fill());
            cell.Add(glow.Node);
            glow.Show();
        });
        Add("📜", static (cell, _) =>
        {
            var spark = FXGlowSpark.Build(Layout.Size(70, 70).Move(34, 30));
            cell.Add(spark.Node);
            spark.Show();
        });
        return scene;

        void Add(string picture, Action<Node, Node> play)
        {
            var (row, column) = Math.DivRem(index++, 3);
            var item = Items.Free(picture, Layout.Size(0.8f * Cell, 0.8f * Cell));
            // Index 4, for example, is row 1, column 1: x is 0 and y is 0.7 * 2.2 * 160 = 246.4.
            var layout = Layout.Size(Cell, Cell).Move((column - 1) * 2.2f * Cell, (1.7f - row) * 2.2f * Cell);
            var cell = new Node("Cell", layout) { new Panel(Surfaces.LightCell), item };
            cells.Add(cell);
            // Deferred, because the scene is still being built here, and the spawned effects need
            // the cell's world position.
            Motions.After(0, () => play(cell, item));
        }
    }

    static void ShowClock(Node item, float share)
    {
        var clock = FXClockAnimationController.Build();
        item.Add(clock.Node);
        clock.SetEnabled(true);
        clock.SetFillPercent(share);
    }

    /// <summary>
    /// Builds the explosion once and returns an action that restarts it, so Repeat doesn't add
    /// another node each round.
    /// </summary>
    static Action Explode(Node item)
    {
        var explosion = FXBoosterExplosion.Build(item);
        item.Add(explosion.Node);
        return () => explosion.StartAnimation(explosion.Hide);
    }

    static void Repeat(Node owner, Action play)
    {
        play();
        // The first play happens above, as the timer only fires after a full round. Of ties it to
        // the owner.
        Motions.Every(Round, play).Of(owner);
    }
}
