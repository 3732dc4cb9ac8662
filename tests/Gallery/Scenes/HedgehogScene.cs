/*
 * Shows hedgehogs side by side, each on a card with the name of its mood. Mood builds one, sets an
 * animator flag for a lasting state and repeats a trigger for a passing gesture. Without either,
 * as for the tired one, the animator stays in its default state.
 */
using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The hedgehog in each mood, each with its own animator.</summary>
static class HedgehogScene
{
    public static Exhibit[] Exhibits => [new("Animator", Build, 2.62)];

    public static Node Build() => new("Animator", Layout.Fill())
    {
        new Panel(new() { Top = "#6FC6F5", Bottom = "#57A94E" }),
        new Node("Moods", Layout.Fill(40))
        {
            new Grid(2, new(560, 670)) { Spacing = 34, Align = new(0.5f) },
            Mood("Full of energy", "Idle_full_energy"),
            Mood("Tired"),
            Mood("Happy", "Idle_full_energy", "Happy1"),
            Mood("Applauding", "Idle_full_energy", "applauding"),
            Mood("Thumbs up", "Idle_full_energy", "thumbs_up"),
            Mood("Reward", "Reward"),
        },
    };

    static Node Mood(string name, string? flag = null, string? trigger = null)
    {
        var hedgehog = new Hedgehog(Layout.At(0.5f, 0, 400, 400).Move(0, 120));
        if (flag is not null) hedgehog.Animator.SetFlag(flag, true);
        // A trigger is fired again every 2.2 seconds so that the gesture keeps returning, and the
        // motion is attached to the hedgehog's own node.
        if (trigger is not null) Motions.Every(2.2f, () => hedgehog.Animator.SetTrigger(trigger)).Of(hedgehog.Node);
        return new Node(name, Layout.Size(560, 670))
        {
            new Panel(Surfaces.Card with { Top = "#E4F6FF", Bottom = "#BFE58C" }),
            hedgehog.Node,
            new Node("Name", Layout.Bottom(90).Move(0, 26)) { new Label(Theme.Heading, name) },
        };
    }
}
