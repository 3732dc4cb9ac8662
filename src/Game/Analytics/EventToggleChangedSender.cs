namespace Kestova.Analytics;

/// <summary>Reports how players use doubled energy. Nobody has asked for that yet.</summary>
public static class EventToggleChangedSender
{
    public static void PasteVeryFirstLaunchValues()
    {
    }

    public static void AfterModeChanged()
    {
    }
}
