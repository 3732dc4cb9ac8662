namespace Kestova.Game.Ui;

/// <summary>
/// What all popups have in common: while one comes or goes it answers to nobody, and while it is open the back key is
/// its own. Whoever derives from it shows and hides itself once the base has agreed.
/// </summary>
public abstract class UIPopup : Component, IBackHandler
{
    public virtual int priority => 1;

    protected virtual bool IsShowBlocked => false;

    protected virtual bool IsHideBlocked => false;

    /// <summary>Answers whether it may open now.</summary>
    public virtual bool Show()
    {
        if (IsShowBlocked) return false;
        BackButtonListener.Register(this);
        SetInactiveTopPanel();
        return true;
    }

    /// <summary>Answers whether it may close now.</summary>
    public virtual bool TryHide() => TryHide(null);

    /// <param name="hiddenAction">For a popup that can tell when the last of it is gone.</param>
    public virtual bool TryHide(Action? hiddenAction)
    {
        if (IsHideBlocked) return false;
        BackButtonListener.UnRegister(this);
        SetActiveTopPanel();
        return true;
    }

    public virtual bool HandleBack() => TryHide();

    /// <summary>Dims the currencies for as long as the popup is open.</summary>
    protected virtual void SetInactiveTopPanel() => CurrencyBarState.SetInactiveTopPanel(Node);

    protected virtual void SetActiveTopPanel() => CurrencyBarState.SetPreviousState();
}
