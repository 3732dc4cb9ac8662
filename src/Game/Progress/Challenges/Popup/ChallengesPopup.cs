using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Opens the daily orders of a completed season.</summary>
/// <param name="completeGoal">Completes an order by its id and returns whether that succeeded.</param>
public sealed class ChallengesPopup(Action<ItemData> showInfo, Func<string, bool> completeGoal) :
    PopupInstantiateAsync<ChallengesPopupView>(() => ChallengesPopupView.Build(showInfo, completeGoal))
{
    TimeSpan timeLeft;

    public void Show(List<Goal> goals) => GetView(view =>
    {
        if (view.Show(goals)) view.UpdateTime(timeLeft);
    });

    /// <summary>Replaces the orders on a new day, even while the popup is open.</summary>
    public void SetGoals(List<Goal> goals) => View?.SetGoals(goals);

    /// <summary>Updates the item counts.</summary>
    public void UpdateGoals(List<Goal> goals) => View?.UpdateGoals(goals);

    /// <summary>Shows the time until the next orders.</summary>
    public void UpdateTime(TimeSpan remaining)
    {
        timeLeft = remaining;
        View?.UpdateTime(remaining);
    }
}
