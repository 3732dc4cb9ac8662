using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>The jobs page of the main menu: the list of activities in front of the mill.</summary>
public sealed class ActivityTab(ActivityView activityView) : MainScreenTab
{
    const string Scenery = "mill";
    const float ListTop = 400;

    public override void Prepare() => Stage.Pictures[Scenery].Prepare(Stage.Screen.Size.X);

    public override void Show()
    {
        base.Show();
        ScreensTracker.Activate(this, EnumInteractionScreen.activity_tab);
    }

    public override void Hide()
    {
        base.Hide();
        ScreensTracker.Deactivate(this);
    }

    protected override void Created()
    {
        // No page lies to the right, so a pull to the left uncovers a mirror image of the scenery.
        var beyond = BuildScenery(1);
        beyond.Scale = new(-1, 1);
        Node.Add(beyond);
        Node.Add(BuildScenery(0));
        Node.Add(new Node("Jobs", Layout.Fill(0, ListTop, 0, TabBar.Height - 20)) { activityView });
        Node.Add(Ribbon.Build(MergeLocalization.Localized("ui_main_menu_tab_activities"), Layout.At(0.5f, 1, 860, 182).Move(0, -216)));
    }

    static Node BuildScenery(int side) =>
        new("Scenery", Layout.Fill(-2, 0, -2, 0) with { AnchorMin = new(side, 0), AnchorMax = new(side + 1, 1) })
        {
            new Picture(Scenery) { FitMode = FitMode.Cover },
        };
}
