namespace Kestova.Game.Ui;

/// <summary>Tells of the moments at which windows may open by themselves. None waits for one yet.</summary>
public static class ModalWindowsPriorityManager
{
    public static event Action<ModalWindowsTriggerType>? onTriggerReceived;

    public static void CallTrigger(ModalWindowsTriggerType trigger) => onTriggerReceived?.Invoke(trigger);

    public static void ResetAll() => onTriggerReceived = null;
}
