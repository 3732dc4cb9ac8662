using Kestova.Game.Skins;

namespace Kestova.Game.Events;

/// <summary>The wheel's pictures and colours, by milestone and by seasonal skin.</summary>
static class LuckyWheelLook
{
    public const string Icon = "lucky wheel", Host = "fiddler";

    public static readonly PanelStyle Tent = new() { Top = "#3B1C7A", Bottom = "#B0468C" };
    public static readonly Color Stripe = new(1, 1, 1, 0.06f), UnlitLamp = "#8A5A3A";

    static readonly Color[] litLamps = ["#FFF3B8", "#DFF8FF", "#FFE3FA", "#FFFFFF"];

    public static string Token => Skin is SkinID.Thanksgiving ? "harvest token" : "event token";

    /// <summary>What the hub wears.</summary>
    public static string Ornament => SkinsFeature.OrnamentOf(Skin) ?? "⭐";

    static SkinID Skin => UIReskinConfigController.GetSkinForLocation(SkinLocation.LuckyWheel);

    /// <summary>A wheel with more milestones than there are looks keeps the richest.</summary>
    public static (string Face, string Rim, Color Lamp) Of(int milestone)
    {
        var look = Math.Clamp(milestone, 0, litLamps.Length - 1);
        return ($"wheel face {look}", $"wheel rim {look}", litLamps[look]);
    }
}
