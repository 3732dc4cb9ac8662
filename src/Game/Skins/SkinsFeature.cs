using Kestova.Game.Screens;

namespace Kestova.Game.Skins;

/// <summary>Follows the remote choice of skins. The zone above the board wears its skin as an ornament beside the rewards box.</summary>
public sealed class SkinsFeature : Feature
{
    const float Size = 92;

    static readonly Dictionary<SkinID, string> ornaments = new()
    {
        [SkinID.Halloween] = "🎃",
        [SkinID.Thanksgiving] = "🥧",
        [SkinID.Christmas] = "🎄",
        [SkinID.Valentine] = "💝",
        [SkinID.Shamrock] = "☘️",
        [SkinID.Easter] = "🐣",
    };

    /// <summary>The picture that stands for a skin; null for none.</summary>
    public static string? OrnamentOf(SkinID skin) => ornaments.GetValueOrDefault(skin);

    /// <summary>Comes before all features whose views have skins.</summary>
    public void Init()
    {
        _ = new UIReskinConfigController();
        DecorateWidgetZone(UIReskinConfigController.GetSkinForLocation(SkinLocation.WidgetZone));
    }

    void DecorateWidgetZone(SkinID skin)
    {
        if (OrnamentOf(skin) is not { } picture) return;
        var ornament = new Node("Ornament", Layout.At(1, 0, Size, Size).Move(24, -10)) { new Picture(picture) { Touchable = false } };
        Scene.Gameplay.rewardsBox.Node.Add(ornament);
    }
}
