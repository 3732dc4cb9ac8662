using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Opens the list of the orders that a season which is over has for the day.</summary>
/// <param name="completeGoal">Completes an order by its id, and answers whether it could.</param>
public sealed class ChallengesPopup(Action<ItemData> showInfo, Func<string, bool> completeGoal) :
    PopupInstantiateAsync<ChallengesPopupView>(() => ChallengesPopupView.Build(showInfo, completeGoal))
{
    TimeSpan timeLeft;

    public void Show(List<Goal> goals) => GetView(view =>
    {
        if (view.Show(goals)) view.UpdateTime(timeLeft);
    });

    /// <summary>A new day has come, maybe while the player looks at the list.</summary>
    public void SetGoals(List<Goal> goals) => View?.SetGoals(goals);

    /// <summary>Takes new counts.</summary>
    public void UpdateGoals(List<Goal> goals) => View?.UpdateGoals(goals);

    /// <summary>Tells when the next orders come.</summary>
    public void UpdateTime(TimeSpan remaining)
    {
        timeLeft = remaining;
        View?.UpdateTime(remaining);
    }
}
