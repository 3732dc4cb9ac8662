namespace Kestova.Game.Ui;

/// <summary>A popup or screen that handles the back key.</summary>
public interface IBackHandler
{
    /// <summary>Whoever has the highest one gets the key: popups come before screens, and those before tabs.</summary>
    int priority { get; }

    /// <summary>Returns whether the key was handled.</summary>
    bool HandleBack();
}
