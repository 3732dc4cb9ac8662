namespace Kestova.Game.Ui;

/// <summary>
/// Opens a popup when its turn among the windows has come, or at once with the trigger <c>None</c>. The next window waits until the
/// subclass calls <see cref="ReleaseQueue"/>, which it must do when the popup has closed or can't open.
/// </summary>
public abstract class QueuedWindow<T>(ModalWindows windowID, Func<T> create) : PopupInstantiateAsync<T>(create), IPriorityWindow
    where T : FramedPopup
{
    Action<ModalWindowsTriggerType>? onHide;
    ModalWindowsTriggerType windowsTrigger;

    public bool isShown => View is { IsShown: true };

    /// <summary>Whether the queue has opened it, and waits for it.</summary>
    protected bool IsQueued => windowsTrigger is not ModalWindowsTriggerType.None;

    public ModalWindows GetID(ModalWindowsTriggerType triggerType) => windowID;

    public abstract bool IsReadyToShow(ModalWindowsTriggerType triggerType);

    public void ShowWindow(ModalWindowsTriggerType triggerType)
    {
        if (triggerType is not ModalWindowsTriggerType.None) windowsTrigger = triggerType;
        GetView(view =>
        {
            if (view is { IsShown: false, AnimationInProgress: false }) Open(view);
        });
    }

    public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => this.onHide = onHide;

    /// <summary>Fills and shows the popup, which is closed when this is called.</summary>
    protected abstract void Open(T view);

    /// <summary>Lets the next window open, if the queue is waiting for this one.</summary>
    protected void ReleaseQueue()
    {
        var trigger = windowsTrigger;
        windowsTrigger = ModalWindowsTriggerType.None;
        if (trigger is not ModalWindowsTriggerType.None) onHide?.Invoke(trigger);
    }
}
