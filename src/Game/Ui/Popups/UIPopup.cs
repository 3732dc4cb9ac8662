namespace Kestova.Game.Ui;

/// <summary>
/// The base of all popups. It refuses calls while opening or closing, and handles the back key while open. Subclasses show and
/// hide themselves when the base method returns true.
/// </summary>
public abstract class UIPopup : Component, IBackHandler
{
    public virtual int priority => 1;

    /// <summary>While a tutorial needs it, it refuses to close.</summary>
    public bool IsKeptOpen { get; set; }

    protected virtual bool IsShowBlocked => false;

    protected virtual bool IsHideBlocked => false;

    /// <summary>Returns false if the popup can't open now.</summary>
    public virtual bool Show()
    {
        if (IsShowBlocked) return false;
        BackButtonListener.Register(this);
        SetInactiveTopPanel();
        return true;
    }

    /// <summary>Returns false if the popup can't close now.</summary>
    public virtual bool TryHide() => TryHide(null);

    /// <param name="hiddenAction">Called after the closing animation, by popups that support it.</param>
    public virtual bool TryHide(Action? hiddenAction)
    {
        if (IsKeptOpen || IsHideBlocked) return false;
        BackButtonListener.UnRegister(this);
        SetActiveTopPanel();
        return true;
    }

    public virtual bool HandleBack() => TryHide();

    /// <summary>Dims the currencies for as long as the popup is open.</summary>
    protected virtual void SetInactiveTopPanel() => CurrencyBarState.SetInactiveTopPanel(Node);

    protected virtual void SetActiveTopPanel() => CurrencyBarState.SetPreviousState();
}
