using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>A page of the main menu. Its node is active only while it is at least partly visible.</summary>
public class MainScreenTab : Component, IBackHandler
{
    public int priority => -1;

    /// <summary>Switches to the home tab. The back key calls it too.</summary>
    internal Action? switchToHomeTab { get; set; }

    /// <summary>Called when the player starts moving to this page.</summary>
    public virtual void Show() => BackButtonListener.Register(this);

    public virtual void Hide() => BackButtonListener.UnRegister(this);

    /// <summary>Does expensive setup before the page becomes visible.</summary>
    public virtual void Prepare()
    {
    }

    public virtual bool HandleBack()
    {
        switchToHomeTab?.Invoke();
        return true;
    }
}
