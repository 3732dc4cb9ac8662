namespace Kestova.Game.Ui;

/// <summary>What kind of screen it is, by its proportions.</summary>
public enum AspectRatio
{
    standard,

    /// <summary>Tall and narrow.</summary>
    iPhoneX,
    tablet,
}
