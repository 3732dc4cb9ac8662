using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>What the views of the tower have in common.</summary>
static class TowerLook
{
    public const string Host = "cook", Cover = "tower cover", Plate = "tower plate", FishBone = "tower fish bone";

    public static readonly PanelStyle Royal = Surfaces.Other with { Top = "#C49BFF", Bottom = "#8B55DB", Edge = "#56309A" };

    /// <summary>A niche in the wall, on which light things stand out.</summary>
    public static readonly PanelStyle Niche = new() { Top = "#34205E", Bottom = "#432A75", Border = "#9673D6", BorderWidth = 6, Corner = 44 };

    public static LocalizedText Title => MergeLocalization.Localized("ui_tof_title");

    /// <summary>A popup's frame with a ribbon in the tower's colour.</summary>
    public static Node Frame(LocalizedText title, Action? close, params ReadOnlySpan<Node> rows)
    {
        var frame = PopupFrame.Column(new Label(Theme.OnColor(Theme.Title.Size, Royal), title), close, rows);
        Ribbon.Paint(frame.Find("Ribbon")!, Royal with { Roundness = Surfaces.Ribbon.Roundness, EdgeHeight = Surfaces.Ribbon.EdgeHeight });
        return frame;
    }

    public static Node Art(string picture, Layout layout) => new("Picture", layout) { new Picture(picture) { Touchable = false } };
}
