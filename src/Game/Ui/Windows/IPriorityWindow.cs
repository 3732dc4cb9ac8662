namespace Kestova.Game.Ui;

/// <summary>A window that opens automatically at certain triggers, in priority order.</summary>
public interface IPriorityWindow
{
    /// <summary>For a window that data describes: the ids by which remote values may know it, the most general first.</summary>
    IReadOnlyList<string?> IdCandidates => [];

    ModalWindows GetID(ModalWindowsTriggerType triggerType);

    bool IsReadyToShow(ModalWindowsTriggerType triggerType);

    void ShowWindow(ModalWindowsTriggerType triggerType);

    /// <summary>The listener is called when the window closes, with the trigger that opened it.</summary>
    void AddOnHideListener(Action<ModalWindowsTriggerType> onHide);
}
