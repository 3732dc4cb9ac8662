namespace Kestova.Game.Ui;

/// <summary>Something that the back key leads out of.</summary>
public interface IBackHandler
{
    /// <summary>Whoever has the highest one gets the key: popups come before screens, and those before tabs.</summary>
    int priority { get; }

    /// <summary>Answers whether it had a use for the key.</summary>
    bool HandleBack();
}
