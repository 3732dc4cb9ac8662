namespace Kestova.Game.Skins;

/// <summary>The ornament that stands beside the rewards box while the zone above the board wears a seasonal skin.</summary>
public static class WidgetZoneSkin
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

    /// <summary>Starts to follow the remote choice of skins, and applies this zone's.</summary>
    public static void Init(Node rewardsBox)
    {
        _ = new UIReskinConfigController();
        Decorate(rewardsBox, UIReskinConfigController.GetSkinForLocation(SkinLocation.WidgetZone));
    }

    public static void Decorate(Node rewardsBox, SkinID skin)
    {
        if (!ornaments.TryGetValue(skin, out var picture)) return;
        rewardsBox.Add(new Node("Ornament", Layout.At(1, 0, Size, Size).Move(24, -10)) { new Picture(picture) { Touchable = false } });
    }
}
