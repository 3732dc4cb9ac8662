namespace Kestova.Game.Board;

/// <summary>The kinds of side jobs. Content names them; saves count on their order.</summary>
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
