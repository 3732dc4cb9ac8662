namespace Kestova.Game.Ui;

/// <summary>A window that wants to open by itself at certain moments, when it is its turn.</summary>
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
