/*
 * Shows particle effects on three cards, one above the other: merge bursts, glowing containers and
 * confetti over a prize. Build puts the cards together from Merge, Container and Party, which each
 * create their own Particles and start them. Merges and confetti repeat through Motions.Every,
 * while each glow is started once when its cell is built.
 */
using System.Numerics;
using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Particle effects: a merge burst, the glow of a full container and reward confetti.</summary>
static class SparksScene
{
    /// <summary>
    /// Side of a cell; pictures and glows are sized as fractions of it, so a picture at 0.8 is 184
    /// wide.
    /// </summary>
    const float Cell = 230;

    /// <summary>
    /// The merge bursts repeat every 1.5 seconds, so 1.68 falls 0.18 seconds after a repeat, while
    /// the item is still bouncing.
    /// </summary>
    public static Exhibit[] Exhibits => [new("Sparks", Build, 1.68)];

    /// <summary>
    /// The offsets 1600, 1020 and 60 go with card heights of 540, 540 and 900, which keeps the
    /// cards from overlapping. A change to one height means checking the offsets too.
    /// </summary>
    public static Node Build() => new("Sparks", Layout.Fill())
    {
        new Panel(new() { Top = "#6FC6F5", Bottom = "#57A94E" }),
        Card("Merged", 1600, Merge("🍅", "#F0483E"), Merge("🧊", "#2FA8F5"), Merge("🌱", "#55B82E")),
        Card("Ready", 1020, Container("🧺"), Container("🍯"), Container("☕")),
        Party(),
    };

    static Node Card(string title, float height, params Node[] things)
    {
        // The row starts 90 below the top of the card to leave room for the title.
        var row = new Node("Things", Layout.Fill(0, 90, 0, 0)) { new Row { Spacing = 90, Align = new(0.5f) } };
        foreach (var thing in things) row.Add(thing);
        return new Node(title, Layout.At(0.5f, 0, 1140, 540).Move(0, height))
        {
            new Panel(Surfaces.Board),
            new Node("Title", Layout.Top(80).Move(0, -34)) { new Label(Theme.Heading, title) },
            row,
        };
    }

    static Node Merge(string picture, Color chain)
    {
        // The pivot lies near the lower edge, so the item squashes against its base instead of
        // around its middle.
        var item = Items.Free(picture, Layout.Size(Cell * 0.8f, Cell * 0.8f).WithPivot(0.5f, 0.1f));
        var sparks = new Particles(Effects.Merge(chain));
        var wave = new Particles(Effects.MergeWave(chain));
        // The order of the children sets the layers: the wave lies behind the item and the sparks
        // in front of it.
        var cell = new Node("Cell", Layout.Size(Cell, Cell))
        {
            new Panel(Surfaces.LightCell),
            new Node("Wave", Layout.Size(1, 1)) { wave },
            item,
            new Node("Sparks", Layout.Size(60, 60)) { sparks },
        };
        Motions.Every(1.5f, () =>
        {
            wave.Play();
            sparks.Play();
            // Each repeat sets the squashed shape outright, so the bounce starts from 1.35 by 0.6
            // every time, then springs back to full size in 0.45 seconds.
            item.Scale = new(1.35f, 0.6f);
            item.ScaleTo(Vector2.One, 0.45f).Ease(Ease.OutElastic);
        }).Of(cell);
        return cell;
    }

    static Node Container(string picture)
    {
        var glow = new Particles(Effects.Ready);
        glow.Play();
        return new Node("Cell", Layout.Size(Cell, Cell))
        {
            new Panel(Surfaces.DarkCell),
            Items.Free(picture, Layout.Size(Cell * 0.8f, Cell * 0.8f)),
            new Node("Glow", Layout.Size(Cell * 0.7f, Cell * 0.4f)) { glow },
        };
    }

    static Node Party()
    {
        var confetti = new Particles(Effects.Confetti);
        // Played once here because the repeat below has an interval of four seconds.
        confetti.Play();
        var party = new Node("Party", Layout.At(0.5f, 0, 1140, 900).Move(0, 60))
        {
            new Panel(Surfaces.Popup),
            new Node("Prize", Layout.Size(440, 440)) { new Picture("🏆") },
            new Node("Confetti", Layout.Top(10)) { confetti },
        };
        Motions.Every(4, confetti.Play).Of(party);
        return party;
    }
}
