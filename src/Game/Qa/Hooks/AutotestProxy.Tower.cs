/*
 * Reports the state of the tower of fortune to a test driver and tells it which dish wins or
 * fails. Progress and prices come from the manager's state and popup logic, while animations and
 * dishes mostly come from the views. The two meet in FindDish, which matches the dishes on the
 * screen with the current round.
 */
using Kestova.Game.Events;
using Kestova.Game.Shop;

namespace Kestova.Game.Qa;

/// <summary>The tower of fortune, with a look under its covers.</summary>
public sealed partial class AutotestProxy
{
    public bool TowerOfFortuneScreenAnimationIsProgress => Find<TowerOfFortuneScreenView>().AnimationInProgress;

    /// <summary>
    /// Asks the manager's logic instead of looking for a view, unlike the other animation queries
    /// here.
    /// </summary>
    public bool TOFEntryPopupViewAnimationIsProgress => Tower.entryPopupLogic.AnimationInProgress;

    public bool TOFExitClaimRewardsPopupAnimationIsProgress => Find<TowerOfFortuneExitClaimRewardsPopupView>().AnimationInProgress;

    public bool TOFMegaWinPopupAnimationIsProgress => Find<TowerOfFortuneMegaWinPopupView>().AnimationInProgress;

    public bool TOFFailPopupAnimationIsProgress => Find<TowerOfFortuneFailPopupView>().AnimationInProgress;

    public bool TOFGiveUpPopupAnimationIsProgress => Find<TowerOfFortuneGiveUpPopupView>().AnimationInProgress;

    /// <summary>
    /// Tells only that the view exists, not that it is visible. It doesn't throw, so a driver can
    /// poll it before asking for the animation.
    /// </summary>
    public bool TOFExitClaimRewardsPopupIsInit => TryFind<TowerOfFortuneExitClaimRewardsPopupView>() is not null;

    public bool TOFMegaWinPopupIsInit => TryFind<TowerOfFortuneMegaWinPopupView>() is not null;

    public bool TOFFailPopupIsInit => TryFind<TowerOfFortuneFailPopupView>() is not null;

    public bool TOFGiveUpIsInit => TryFind<TowerOfFortuneGiveUpPopupView>() is not null;

    public string TOFGiveUpPopupCloseButtonName => CloseButtonOf<TowerOfFortuneGiveUpPopupView>().Name;

    /// <summary>
    /// Looks at the first dish only and takes it as the answer for the screen.
    /// </summary>
    public bool TowerOfFortuneDishInteractable => Find<TowerOfFortuneScreenView>().dishes[0].interactable;

    /// <summary>The name of a dish that hides a prize; empty if there is none.</summary>
    public string TowerOfFortuneWinDish => FindDish(static (round, dish) => round.PrizeOf(dish) is not null);

    /// <summary>The name of a dish that hides a fish bone; empty if there is none.</summary>
    public string TowerOfFortuneFailDish => FindDish(static (round, dish) => round.PrizeOf(dish) is null && !round.failed);

    /// <summary>
    /// Throws when there is no list of rounds, so zero can only mean an empty list.
    /// </summary>
    public int TOFCountRounds => (Tower.state.rounds ?? throw Missing("run in the tower")).Count;

    public int TOFCurrentRound => Tower.state.round;

    public int TOFFailCost => Tower.failPopupLogic.Price;

    public int TOFEntryCost => Tower.entryPopupLogic.startPrice;

    /// <summary>
    /// Lies in the shop, so the shop's list must be built first.
    /// </summary>
    public Node ToFSectionButtonPlayShopPopupPosition => Section<TowerOfFortuneShopSectionView>(ShopPlace.HotPlates).PlayButton;

    static TowerOfFortuneManager Tower => Find<TowerOfFortuneManager>();

    /// <summary>
    /// A dish's position on the screen is the number given to PrizeOf, and the first match wins.
    /// With prizes under dishes 0 and 2 of three, the winning query names dish 0 and the failing
    /// one dish 1. Without a current round nothing qualifies, and once the round has failed the
    /// failing query finds nothing either.
    /// </summary>
    static string FindDish(Func<TowerOfFortuneRound, int, bool> qualifies)
    {
        var (dishes, round) = (Find<TowerOfFortuneScreenView>().dishes, Tower.state.Current);
        return dishes.Where((_, index) => round is not null && qualifies(round, index)).FirstOrDefault()?.Node.Name ?? "";
    }
}
