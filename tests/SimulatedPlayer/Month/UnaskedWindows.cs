using Kestova.Game.Ui;

namespace Kestova.SimulatedPlayer;

/// <summary>Counts the windows that open by themselves in the village, for each stay there: from a start or a board to the next board.</summary>
public sealed class UnaskedWindows
{
    /// <summary>They hand over what the player has just earned.</summary>
    static readonly ModalWindows[] results =
    [
        ModalWindows.SidejobResultPopup, ModalWindows.WorkshopResultsPopup, ModalWindows.workshop_leaderboard_finish_popup,
        ModalWindows.lucky_wheel_finish_popup, ModalWindows.AlbumChestScreen, ModalWindows.new_episode_popup,
    ];

    readonly List<string> stay = [];
    IPriorityWindow? last;
    bool isAtStart, isAtBoard;

    /// <summary>Raised at the end of each stay, with whether it began with a start of the game and with the windows in their order.</summary>
    public event Action<bool, IReadOnlyList<string>>? StayEnded;

    /// <summary>How often each window has opened by itself.</summary>
    public SortedDictionary<string, int> Counts { get; } = [];

    public void Begin(bool isStart)
    {
        if (!isAtBoard) StayEnded?.Invoke(isAtStart, [.. stay]);
        stay.Clear();
        (last, isAtStart, isAtBoard) = (null, isStart, false);
    }

    /// <summary>Call it in each step.</summary>
    public void Look(bool isPlayerAtBoard)
    {
        if (isPlayerAtBoard != isAtBoard)
        {
            if (isAtBoard) Begin(isStart: false);
            else StayEnded?.Invoke(isAtStart, [.. stay]);
            isAtBoard = isPlayerAtBoard;
        }

        var window = ModalWindowsPriorityManager.CurrentWindow;
        if (window is not null && window != last && !isAtBoard) Count(window);
        last = window;
    }

    void Count(IPriorityWindow window)
    {
        var id = window.GetID(ModalWindowsTriggerType.None);
        if (results.Contains(id)) return;
        var name = window.IdCandidates is [{ } offer, ..] ? offer : $"{id}";
        stay.Add(name);
        Counts[name] = Counts.GetValueOrDefault(name) + 1;
    }
}
