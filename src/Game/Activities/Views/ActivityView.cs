using System.Numerics;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>The list of the jobs tab: the newest activities first, then the teasers. Its rows exist only once it has been seen.</summary>
public sealed class ActivityView(AvailableActivitiesOperator activities, Action<Activity> clickHandler) : Component
{
    const string EMPTY_LABEL_LOCO_KEY = "ui_jobs_tab_empty_description";
    const float Margin = 40;

    readonly List<ActivityTabElement> rows = [];
    readonly Node content = new("Rows", Layout.Top(0)) { new Column { Spacing = 30, Padding = new(0, 24, 0, 70) }, new Fit(width: false) };
    Node empty = null!;
    ScrollView scroll = null!;

    public IReadOnlyList<ActivityTabElement> Rows => rows;

    /// <summary>While a tutorial introduces an activity id, its rows stand on top and the others don't answer.</summary>
    public string? Introduced
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>The button of the first row that can be started.</summary>
    public Node? GetActivityFtuePointer(string activityID) =>
        rows.Find(row => row.activity.ID == activityID && row.activity.status is Activity.Status.NotStarted)?.FTUEPointer;

    /// <summary>Brings the rows in line with the activities that are shown.</summary>
    public void Refresh()
    {
        if (!IsRunning) return;

        ActivityTabElement[] wanted = [.. Sorted().Select(activity => rows.Find(row => row.Shows(activity)) ?? CreateRow(activity))];
        foreach (var gone in rows.Except(wanted)) gone.Node.Destroy();

        rows.Clear();
        rows.AddRange(wanted);
        foreach (var row in rows)
        {
            row.Node.MoveToFront();
            row.SetFtueLock(Introduced is not null && (row.activity.ID != Introduced || row.activity.status is Activity.Status.ResultsReady));
        }

        empty.Active = rows.Count == 0;
        if (Introduced is not null) scroll.Position = new(0, 1);
    }

    /// <summary>Builds an activity's row anew, for one that pays something else now.</summary>
    public void Renew(Activity activity)
    {
        if (rows.Find(row => row.activity.instanceID == activity.instanceID) is not { } row) return;
        rows.Remove(row);
        row.Node.Destroy();
        Refresh();
    }

    protected override void Created()
    {
        var label = new Label(Theme.Heading) { Lines = 0, Touchable = false };
        empty = new("Empty", Layout.At(0.5f, 1, 1000, 280).Move(0, -60))
        {
            new Panel(Surfaces.Popup),
            new Node("Sign", Layout.At(0, 0.5f, 190, 190).Move(50, 8)) { new Picture("jobs tab") { Touchable = false } },
            new Node("Text", Layout.Fill(270, 30, 50, 46)) { label },
            new ActivityTimer(() => activities.Instances.NextTriggerTime, text => label.Text = text, EMPTY_LABEL_LOCO_KEY),
        };
        scroll = new(content) { IsHorizontal = false, IsVertical = true };
        Node.Add(new Node("Window", Layout.Fill()) { new Mask(), scroll, content });
        Node.Add(ScrollBars.Build(scroll, Layout.Right(22, 60).Move(-18, 0)));
        Node.Add(empty);
    }

    protected override void Enabled()
    {
        Refresh();
        Motions.After(0.1f, RevealFinished).Of(this);
    }

    /// <summary>What can be collected may stand below newer activities.</summary>
    void RevealFinished()
    {
        if (Introduced is not null || rows.Find(static row => row.activity.status is Activity.Status.ResultsReady) is not { Node: var row }) return;

        var window = content.Parent!;
        var depth = row.Height / 2 + Margin - window.FromWorld(row.WorldCenter).Y - window.Height / 2;
        if (depth > 0) scroll.ScrollTo(scroll.Position - new Vector2(0, depth / (content.Height - window.Height)), 0.3f);
    }

    IEnumerable<Activity> Sorted() => activities.Shown
        .Where(static activity => activity.HasLevel)
        .OrderBy(static activity => activity.IsTeaser)
        .ThenByDescending(activity => activity.ID == Introduced)
        .ThenByDescending(static activity => activity.IsTeaser ? activity.LevelFrom : activity.TriggerTime.Ticks);

    ActivityTabElement CreateRow(Activity activity)
    {
        var row = activities.KindOf(activity).CreateTabElement(activity);
        row.Clicked += clickHandler;
        content.Add(row.Node);
        return row;
    }
}
