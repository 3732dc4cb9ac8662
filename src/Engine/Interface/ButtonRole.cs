namespace Kestova.Engine;

/// <summary>What a click means to the player, so that a scripted player can find its way through any view.</summary>
public enum ButtonRole
{
    Other,

    /// <summary>Continues, starts or claims, at no cost.</summary>
    Continue,

    /// <summary>Closes or declines.</summary>
    Dismiss,

    /// <summary>Costs currency, money or the time of a video.</summary>
    Buy,

    /// <summary>Sells, removes, or does something else that can't be taken back.</summary>
    Final,
}
