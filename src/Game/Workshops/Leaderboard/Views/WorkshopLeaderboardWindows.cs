/*
 * Keeps at most one list window in Current and one explanation that is built on first use and then
 * reused. ShowWithResultView doesn't check Current itself; the rewards manager's IsReadyToShow
 * does that beforehand.
 */
namespace Kestova.Game.Workshops;

/// <summary>Opens the list of a leaderboard and its explanation. A list is built for one opening.</summary>
sealed class WorkshopLeaderboardWindows(Node layer)
{
    WorkshopLeaderboardFTUEPopup? explanation;

    public WorkshopLeaderboardInProgressPopup? Current { get; private set; }

    /// <summary>The first time, the explanation lies above it.</summary>
    public void ShowWindow(WorkshopLeaderboardSaveData record)
    {
        if (Current is not null) return;

        Open(new(record, isResult: false, Explain));
        if (!WorkshopLeaderboardSave.isFtuePassed) Explain();
    }

    public WorkshopLeaderboardInProgressPopup ShowWithResultView(WorkshopLeaderboardSaveData record) => Open(new(record, isResult: true, Explain));

    public void Refresh() => Current?.Refresh();

    WorkshopLeaderboardInProgressPopup Open(WorkshopLeaderboardInProgressPopup window)
    {
        Current = window;
        // This handler is added before the caller gets the window, so Current is already null when
        // the caller's own Closed handlers run.
        window.Closed += () =>
        {
            Current = null;
            window.Node.Destroy();
        };
        layer.Add(new Node("Leaderboard", Layout.Fill()) { window });
        window.Show();
        return window;
    }

    void Explain()
    {
        WorkshopLeaderboardSave.isFtuePassed = true;
        if (explanation is null) layer.Add(new Node("Leaderboard rules", Layout.Fill()) { (explanation = new()) });
        // A list opened later is added above the kept explanation, which would otherwise stay
        // hidden behind it.
        explanation.Node.MoveToFront();
        explanation.Show();
    }
}
