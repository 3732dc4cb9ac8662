namespace Kestova.Game.Skins;

/// <summary>The ornament that stands beside the rewards box while the zone above the board wears a seasonal skin.</summary>
public static class WidgetZoneSkin
{
    const float Size = 92;

    static readonly (SkinID Skin, string Picture)[] ornaments =
    [
        (SkinID.Halloween, "🎃"),
        (SkinID.Thanksgiving, "🥧"),
        (SkinID.Christmas, "🎄"),
        (SkinID.Valentine, "💝"),
        (SkinID.Shamrock, "☘️"),
        (SkinID.Easter, "🐣"),
    ];

    public static void Decorate(Node rewardsBox)
    {
        if (UIReskinConfigController.GetSkinForLocation(SkinLocation.WidgetZone) is SkinID.None) return;
        var ornament = new Picture((Sprite?)null) { Touchable = false };
        rewardsBox.Add(new Node("Ornament", Layout.At(1, 0, Size, Size).Move(24, -10)) { ornament });
        foreach (var (skin, picture) in ornaments)
        {
            var image = new ReskinImage(ornament) { remoteSprite = new(picture), useFactor = false };
            new ReskinUI(SkinLocation.WidgetZone, skin) { reskinImages = [image] }.TryApplyReskin();
        }
    }
}
