namespace Kestova.Game.Ui;

/// <summary>A popup or screen that handles the back key.</summary>
public interface IBackHandler
{
    /// <summary>The handler with the highest priority gets the key. It is negative for the screens behind the popups.</summary>
    int priority { get; }

    /// <summary>Returns whether the key was handled.</summary>
    bool HandleBack();
}
