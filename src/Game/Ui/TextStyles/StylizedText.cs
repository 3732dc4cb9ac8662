namespace Kestova.Game.Ui;

/// <summary>Applies a remote style to a label: the one for its placement, or one that comes with an offer.</summary>
/// <param name="placement">What the remote values call this text; empty for one that they don't know.</param>
public sealed class StylizedText(Label label, string placement = "") : Component
{
    readonly TextStyle defaultStyle = label.Style;

    /// <summary>Applies a style; null restores the label's own.</summary>
    /// <param name="faceTexture">Fills the letters, if the style wants that.</param>
    public void ApplyFontStyle(OfferFontStyle? style, Sprite? faceTexture = null) =>
        label.Style = style?.ApplyTo(defaultStyle, faceTexture) ?? defaultStyle;

    protected override void Created()
    {
        if (StylizedTextManager.FindStyle(placement) is { } style) ApplyFontStyle(style);
    }
}
