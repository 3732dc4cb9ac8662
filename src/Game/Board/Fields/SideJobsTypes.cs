namespace Kestova.Game.Board;

/// <summary>The kinds of side jobs. Content uses the names; saves depend on the order.</summary>
public enum SideJobsTypes
{
    sidejobSpecialOrder,
    sidejobMiseEnPlace,
    sidejobGoldRush,
    sidejobEggHunt,
    sidejobBetterBurger,
    sidejobWax,
    sidejobMusic,
    sidejobNewYear,
    sidejobValentine,
    sidejobShamrock,
    sidejobEaster,
}
