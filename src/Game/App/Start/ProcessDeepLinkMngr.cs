namespace Kestova.Game.App;

/// <summary>Reports the links through which the game is opened. They are never followed.</summary>
public sealed class ProcessDeepLinkMngr : Component
{
    public string deeplinkURL { get; private set; } = "[none]";

    protected override void Created()
    {
        Stage.Application.LinkOpened += TakeLink;
        TakeLink();
    }

    protected override void Destroyed() => Stage.Application.LinkOpened -= TakeLink;

    void TakeLink()
    {
        if (Stage.Application.TakeLink() is not { } link) return;

        deeplinkURL = link;
        AnalyticsHub.SendEvent("DeepLinkActivated", new Dictionary<string, object> { ["url"] = link });
        AttributionEvents.Track("deep_link_activated", ("url", link));
    }
}
