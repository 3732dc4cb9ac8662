/*
 * Sends the popup's type, the player's answer and the version that the update was about.
 */
using Kestova.Game.Platform;

namespace Kestova.Analytics;

/// <summary>Reports how the player has answered the request to update. The enumerations' member names are sent.</summary>
public static class EventForceUpdatePopup
{
    public enum PopupType
    {
        Unknown,
        soft,
        hard,
    }

    public enum InteractionResult
    {
        Unknown,
        update,
        close,
    }

    /// <summary>
    /// Only a hard popup reports the minimum supported version; other types, Unknown included,
    /// report the latest. With a minimum of 12 and a latest of 15, soft gives 15.
    /// </summary>
    public static void Send(PopupType type, InteractionResult interactionResult)
    {
        var versions = ForceUpdateVersionConfig.Current;
        Analytics.SendEvent(new AnalyticsEvent("force_update_popup")
        {
            data =
            {
                ["type"] = type.ToString(),
                ["interaction_result"] = interactionResult.ToString(),
                ["update_app_version"] = type is PopupType.hard ? versions.version_min_supported : versions.version_latest,
            },
        });
    }
}
