/*
 * Holds who may join a team and shows it in two stepper rows. The owner sets IsOpen and
 * LevelRequired before showing and reads them back when saving. An arrow changes the property, and
 * its setter updates the label, so value and text stay together.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>The two steppers that decide who may join a team: open or private, and from which level.</summary>
public sealed class TeamTerms
{
    /// <summary>
    /// With a player at level 27, up goes 0, 10, 20, 27. Down from 27 gives 26 / 10 * 10 = 20, and
    /// from 20 gives 19 / 10 * 10 = 10. The 1 is taken off first so that a full ten moves too, and
    /// Max keeps 0 at 0.
    /// </summary>
    const int STEP_FOR_LEVEL = 10;
    const float RowHeight = 132, Spacing = 20;

    readonly Label teamTypeText = new(Theme.Number), requiredLevelText = new(Theme.Number);

    /// <summary>
    /// Openness has two values, so either arrow flips it. The height is two rows and the gap, 2 *
    /// 132 + 20 = 284.
    /// </summary>
    public TeamTerms() => Node = new("Terms", Layout.Top(2 * RowHeight + Spacing))
    {
        new Column { Spacing = Spacing },
        Stepper("ui_clubs_info_type", teamTypeText, _ => IsOpen = !IsOpen),
        Stepper("ui_clubs_info_level", requiredLevelText, increase => LevelRequired = StepLevel(LevelRequired, increase, ProfileStorage.numLevels)),
    };

    public Node Node { get; }

    public bool IsOpen
    {
        get;
        set => (field, teamTypeText.LocalizedText) = (value, Text(value ? "ui_clubs_info_type_open" : "ui_clubs_info_type_private"));
    }

    /// <summary>
    /// The setter takes a level as it is; only the arrows go through StepLevel and its bounds.
    /// </summary>
    public int LevelRequired { get; set => (field, requiredLevelText.Text) = (value, $"{value}"); }

    /// <summary>Up stops at the player's own level; down returns to the grid of tens.</summary>
    public static int StepLevel(int level, bool increase, int playerLevel) =>
        increase ? Math.Min(level + STEP_FOR_LEVEL, playerLevel) : Math.Max(0, level - 1) / STEP_FOR_LEVEL * STEP_FOR_LEVEL;

    /// <summary>
    /// The name ends 510 from the right edge, 12 short of the arrows' block, which is 480 wide and
    /// moved in by 18. The value keeps 108 free on each side for an arrow of 100 and a gap of 8.
    /// </summary>
    static Node Stepper(string key, Label value, Action<bool> step) => new(key, Layout.Top(RowHeight))
    {
        new ReadingOrder(),
        new Panel(Surfaces.LightCell),
        Line(new(Theme.Number, Text(key)), Layout.Fill(32, 8, 510, 8)),
        new Node("Stepper", Layout.At(1, 0.5f, 480, 104).Move(-18, 0))
        {
            Arrow("Less", side: 0, () => step(false)),
            Line(value, Layout.Fill(108, 0, 108, 0), align: 0.5f),
            Arrow("More", side: 1, () => step(true)),
        },
    };

    static Node Arrow(string name, int side, Action click) => new(name, Layout.At(side, 0.5f, 100, 104).WithPivot(0.5f, 0.5f))
    {
        new Panel(Surfaces.Other),
        new Button(click) { Repeats = true },
        new Node("Sign", Layout.Fill(20, 16, 20, 26))
        {
            new Picture(side == 0 ? "step left" : "step right") { Touchable = false },
            new Turned(),
        },
    };

    /// <summary>Turns an arrow around with its row, so that it goes on pointing outwards.</summary>
    sealed class Turned : Component
    {
        protected override void Enabled() => Node.Scale = new(Node.IsMirrored ? -1 : 1, 1);
    }
}
