using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>The colours and the marked-up texts that the albums' views share.</summary>
static class AlbumLook
{
    const string OnDark = "<color=#FFEE5A>", OnPaper = "<color=#E0502F>", HighlightEnd = "</color>";

    public static readonly PanelStyle ActiveCover = Surfaces.Card with { Top = "#FFA9CF", Bottom = "#EE6FAE", Border = "#FFD3E7", Edge = "#A83A72" };
    public static readonly PanelStyle PassedCover = Surfaces.Card with { Top = "#DDBE9A", Bottom = "#C09A6E", Border = "#EED9BD", Edge = "#86603A" };

    /// <summary>The white paper of a photo.</summary>
    public static readonly PanelStyle Print = new() { Top = "#FFFFFF", Bottom = "#FBF6EC", Edge = "#D8C7AA", EdgeHeight = 5, Corner = 12, Shadow = 10 };

    /// <summary>The place of something that hasn't been found.</summary>
    public static readonly PanelStyle Slot = new() { Top = "#F3DDB6", Bottom = "#F0D5A6", Edge = "#DDB47A", Hollow = 6, Corner = 24 };

    public static readonly PanelStyle Tag = Surfaces.Go with { Roundness = 0.5f, EdgeHeight = 6, Shadow = 6 };
    public static readonly PanelStyle RedTag = Surfaces.Close with { Roundness = 0.5f, EdgeHeight = 6, Shadow = 6 };
    public static readonly PanelStyle SmallPill = Surfaces.Pill with { BorderWidth = 3, EdgeHeight = 5, Shadow = 4 };

    /// <summary>Light letters with an outline, for the dark screen of a chest.</summary>
    public static readonly TextStyle Announcement = Theme.Caption with { Size = Theme.Heading.Size };

    public static LocalizedText Description => MergeLocalization.Localized("ui_albums_ftue_description", OnPaper, HighlightEnd);

    public static LocalizedText Duplicates(int count, bool isOnDark = false) => MergeLocalization.Localized(
        "ui_albums_exchange_duplicates_counter", $"<sprite name=\"photo\"> {count}", HighlightEnd, isOnDark ? OnDark : OnPaper);

    /// <summary>A picture that takes no touches.</summary>
    public static Node Icon(string picture, Layout layout) => new(picture, layout) { new Picture(picture) { Touchable = false } };

    /// <summary>A label on a small plate; neither takes touches.</summary>
    public static Node Plate(Label label, PanelStyle surface, Layout layout)
    {
        label.Touchable = false;
        return new("Plate", layout) { new Panel(surface) { Touchable = false }, new Node("Text", Layout.Fill(14, 0, 14, surface.EdgeHeight)) { label } };
    }
}
