using Kestova.Game.Board;

namespace Kestova.Game.Skins;

/// <summary>What one skin changes in a view. A view has one of these for each skin that it knows, and tries them all when it is built.</summary>
public sealed record ReskinUI(SkinLocation skinLocation, SkinID skinID)
{
    /// <summary>For views that choose their skin by the board, and call <see cref="Apply"/> themselves.</summary>
    public FieldGroup fieldGroup { get; init; }

    public IReadOnlyList<ReskinImage> reskinImages { get; init; } = [];

    public IReadOnlyList<ReskinText> reskinTexts { get; init; } = [];

    /// <summary>Applies the skin if it is the one that its place wears now.</summary>
    public void TryApplyReskin()
    {
        if (skinID is not SkinID.None && UIReskinConfigController.GetSkinForLocation(skinLocation) == skinID) Apply();
    }

    public void Apply()
    {
        foreach (var image in reskinImages) image.Apply();
        foreach (var (text, style) in reskinTexts) text.Style = style;
    }
}

/// <summary>A label and the style that it has in a skin.</summary>
public sealed record ReskinText(Label reText, TextStyle reMat);
