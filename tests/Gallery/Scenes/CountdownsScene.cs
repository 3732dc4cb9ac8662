/*
 * Lays out a column of cards whose labels count towards moments set relative to the stage's clock.
 * CountTo starts an updater on a label and hands the same label back, so the calls can sit
 * directly inside the node tree that Build returns.
 */
using Kestova.Engine;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Every style of countdown.</summary>
static class CountdownsScene
{
    const string Sentence = "ui_challenges_timer_refresh";

    public static Exhibit[] Exhibits => [new("Countdowns", Build, 2.1)];

    public static Node Build()
    {
        return new("Countdowns", Layout.Fill())
        {
            Village.BuildHazy(),
            new Node("List", Layout.Fill(60, 200, 60, 200))
            {
                new Column { Spacing = 60 },
                Card(CountTo(new(Theme.Heading), "", 75)),
                Card(CountTo(new(Theme.Heading), "", 60 * 60 * 30)),
                Card(CountTo(new(Theme.Body), Sentence, 60 * 90)),
                Card(new AnimatedTimerView(CountTo(new(Theme.Body), Sentence, 60 * 60 * 5))),
            },
        };
    }

    /// <summary>
    /// The end is an absolute UTC time, so 60 * 60 * 30 ends thirty hours ahead.
    /// </summary>
    static Label CountTo(Label label, string key, int seconds)
    {
        new TimerViewUpdater(label, key).StartTimer(Stage.Current.Clock.UtcNow.AddSeconds(seconds));
        return label;
    }

    static Node Card(Component time) => new("Card", Layout.Size(900, 190)) { new Panel(Surfaces.Card), new Node("Time", Layout.Fill(50, 20, 50, 30)) { time } };
}
