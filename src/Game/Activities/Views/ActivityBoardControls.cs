/*
 * Redraws the area below the board whenever the screen, the open activity or an activity's state
 * changes. Both events lead to one refresh, which adds the switch button once and keeps it, then
 * picks its picture, shows or hides the small inventory and replaces the countdown. The button
 * reads the interface state at the click, so the same node leads both ways.
 */
using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>
/// What activities change below the board: the button that leads to the jobs and back to the main field, and the countdown that takes
/// the inventory's place on their fields.
/// </summary>
sealed class ActivityBoardControls(MainSceneParts scene, AvailableActivitiesOperator activities) : Component
{
    Node? switchFieldButton, bottomTimerPanel;

    BottomRow Row => scene.Gameplay.bottomRow;

    static bool IsMain => GameplayInterfaceManager.state is GameplayInterfaceState.Main;

    protected override void Created()
    {
        GameplayInterfaceManager.onScreenOrActivityChanged += Refresh;
        activities.activityChangedState += _ => Refresh();
    }

    void Refresh()
    {
        // Room is scarce, so the button appears only once it leads somewhere.
        if (switchFieldButton is null && activities.Shown.Any(static activity => activity is { HasLevel: true, status: not Activity.Status.Locked }))
        {
            // The field stays set afterwards, so the button is built once and remains even if no
            // activity qualifies later.
            AddSwitch();
        }

        switchFieldButton?.GetBelow<Picture>()!.Sprite = Stage.Pictures[IsMain ? "jobs tab" : "main field"];
        scene.Gameplay.inventorySmall.SetVisible(IsMain);
        bottomTimerPanel?.Destroy();
        // The old panel is destroyed first, since its closures hold the activity it was built for;
        // with none selected the field becomes null, so the next refresh destroys nothing twice.
        bottomTimerPanel = GameplayInterfaceManager.SelectedActivtiy is { } open ? AddCountdown(open) : null;
    }

    void AddSwitch()
    {
        switchFieldButton = new("Switch field", Layout.Size(BottomRow.Height, BottomRow.Height))
        {
            new Panel(Surfaces.Other),
            new Button(SwitchField),
            new Node("Sign", Layout.Fill(18, 12, 18, 24)) { new Picture("jobs tab") { Touchable = false } },
        };
        Row.AddSign(switchFieldButton);
        scene.Locks.Add(LockUIFlags.SwitchGameFieldsButton, switchFieldButton);
    }

    /// <summary>
    /// Counts to InProgressTime, whereas the rows of the jobs tab count to NextDeadline.
    /// </summary>
    Node AddCountdown(Activity activity)
    {
        var time = new Label(Theme.Heading) { Touchable = false };
        var panel = new Node("Time left", Layout.Fill())
        {
            new Panel(Surfaces.Card),
            new Node("Sign", Layout.At(0, 0.5f, 110, 110).Move(22, 5)) { ActivityLook.Load(activities.KindOf(activity).GetLook(activity).Widget) },
            new Node("Text", Layout.Fill(140, 10, 24, 20)) { time },
            new ActivityTimer(() => activity.InProgressTime, text => time.Text = text, "ui_jobs_gameplay_duration_left"),
        };
        Row.Middle.Add(panel);
        return panel;
    }

    void SwitchField()
    {
        // Away from the main field the button only leads back; the usage event is sent just on the
        // way to the jobs.
        if (!IsMain)
        {
            scene.Navigation.OpenSeason(GameState.currentSeason);
            return;
        }

        EventUiFirstUsedOutsideFtue.Send(EventUiFirstUsedOutsideFtue.UiId.sj_button_gf);
        scene.Navigation.OpenTab(TabIds.Activities);
    }
}
