namespace Kestova.Game.App;

/// <summary>Reports the links through which the game is opened. They are never followed.</summary>
public sealed class ProcessDeepLinkMngr : Component
{
    public string deeplinkURL { get; private set; } = "[none]";

    protected override void Created()
    {
        var application = Stage.Application;
        application.DeepLinkActivated += Report;
        if (application.StartLink is { } link) Report(link);

        // A restart inside the program must not report it again.
        application.StartLink = null;
    }

    protected override void Destroyed() => Stage.Application.DeepLinkActivated -= Report;

    void Report(string link)
    {
        // Links of other schemes end a sign-in, and carry its code.
        deeplinkURL = link.StartsWith("cobbleford:", StringComparison.OrdinalIgnoreCase) ? link : link.Split('?', '#')[0];
        AnalyticsHub.SendEvent("DeepLinkActivated", new Dictionary<string, object> { ["url"] = deeplinkURL });
        AttributionEvents.Track("deep_link_activated", ("url", deeplinkURL));
    }
}
