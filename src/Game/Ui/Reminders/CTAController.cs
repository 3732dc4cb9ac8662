namespace Kestova.Game.Ui;

/// <summary>The buttons that can carry a stored reminder. The names are part of the stored keys.</summary>
public enum CTAType
{
    ShopButton,
    BackButton,
    Offerwall,
}

/// <summary>Shows a red dot in its node while a reminder is set. Reminders are stored, so they last until the player has looked.</summary>
public sealed class CTAController(CTAType type) : Component
{
    const string KEY_REMINDER = "CTAController.Reminder";

    readonly RedDotAnimation redDotAnimation = new();

    public static event Action? onReminderChanged;

    public bool reminderIsActive => IsReminderActive(type);

    /// <summary>The dot for the upper right corner of a button.</summary>
    public static Node Build(CTAType type) => new("Reminder", Layout.At(1, 1, 46, 46).Move(10, 10)) { new CTAController(type) };

    public static bool IsReminderActive(CTAType type) => DataStorage.GetBool(KEY_REMINDER + type, false, false);

    public static void MarkReminder(CTAType type)
    {
        DataStorage.SetInt(KEY_REMINDER + type, 1, false);
        onReminderChanged.Raise();
    }

    public static void ResetReminder(CTAType type)
    {
        DataStorage.DeleteKey(KEY_REMINDER + type);
        onReminderChanged.Raise();
    }

    public static void UnsubscribeAll() => onReminderChanged = null;

    protected override void Created() => Node.Add(redDotAnimation);

    protected override void Started()
    {
        onReminderChanged += Refresh;
        Refresh();
    }

    protected override void Destroyed() => onReminderChanged -= Refresh;

    void Refresh() => redDotAnimation.UpdateState(reminderIsActive);
}
