/*
 * Holds the panel looks that views and text styles share. Variants copy a base and replace some
 * values, so a change to Card also reaches ReadyCard, Popup, Pill, Bubble and, through Bubble,
 * Wish. Static fields are initialised from top to bottom, so a base must stay above its variants.
 * The edge colours matter beyond panels, because Theme.OnColor outlines text with them.
 */
namespace Kestova.Game.Ui;

/// <summary>The panel styles of the theme.</summary>
public static class Surfaces
{
    public static readonly PanelStyle Card = new()
    {
        Top = "#FFFDF6",
        Bottom = "#FFEFD0",
        Border = "#E9B777",
        BorderWidth = 6,
        Edge = "#C98F52",
        EdgeHeight = 10,
        Corner = 40,
        Shadow = 12,
    };

    /// <summary>A card of something that can be finished now.</summary>
    public static readonly PanelStyle ReadyCard = Card with { Top = "#F2FFE2", Bottom = "#CFF3A4", Border = "#8FD158", Edge = "#6DAE3A" };

    /// <summary>
    /// Only the fill colours, Top and Bottom, still come from Card.
    /// </summary>
    public static readonly PanelStyle Popup = Card with { Corner = 64, BorderWidth = 12, EdgeHeight = 18, Border = "#D99C5B", Edge = "#A8672F", Shadow = 20 };

    /// <summary>
    /// Corner goes back to 0 because Card's 40 would otherwise be copied along with the new
    /// Roundness.
    /// </summary>
    public static readonly PanelStyle Pill = Card with { Corner = 0, Roundness = 0.5f, BorderWidth = 5, EdgeHeight = 8 };

    public static readonly PanelStyle Bubble = Card with { Top = "#FFFFFF", Bottom = "#FFF8E8", Corner = 34, BorderWidth = 5, EdgeHeight = 8 };

    /// <summary>The round background of an order's item.</summary>
    public static readonly PanelStyle Wish = Bubble with { Corner = 0, Roundness = 0.5f, BorderWidth = 4, EdgeHeight = 5, Shadow = 6 };

    /// <summary>The round plate of an event beside the village.</summary>
    public static readonly PanelStyle Badge = new()
    {
        Top = "#FFF3D6",
        Bottom = "#FFD998",
        Border = "#FFFFFF",
        BorderWidth = 9,
        Edge = "#D99C5B",
        EdgeHeight = 8,
        Roundness = 0.5f,
        Shadow = 12,
    };

    /// <summary>The background of a customer's portrait.</summary>
    public static readonly PanelStyle Medallion = new() { Top = "#FFE9C2", Bottom = "#FFCF8A", Roundness = 0.5f };

    public static readonly PanelStyle ReadyMedallion = Medallion with { Top = "#D6F5B2", Bottom = "#A4DC6E" };

    /// <summary>
    /// ScrollArrows derives its button plate from this style, so new colours here show up there
    /// too.
    /// </summary>
    public static readonly PanelStyle Board = new()
    {
        Top = "#F9D9A6",
        Bottom = "#EFC283",
        Border = "#C98446",
        BorderWidth = 12,
        Edge = "#A8672F",
        EdgeHeight = 18,
        Corner = 48,
        Shadow = 16,
    };

    public static readonly PanelStyle LightCell = Cell("#FBE7C3", "#E3BF8B");

    public static readonly PanelStyle DarkCell = Cell("#F5D9A8", "#DDB47A");

    /// <summary>The cell that a carried item would land in.</summary>
    public static readonly PanelStyle LitCell = new() { Top = "#FFFFFF", Bottom = "#FFF3C4", Border = "#FFC95C", BorderWidth = 7, Corner = 24 };

    /// <summary>The background of the tab bar.</summary>
    public static readonly PanelStyle Shelf = new() { Top = "#FFEFD0", Bottom = "#F9D9A6", Border = "#C98446", BorderWidth = 10, Shadow = 16 };

    /// <summary>
    /// Replaces the helper's roundness of a third and edge height of 12. Theme.Title and Theme.Logo
    /// take their outline from its edge colour.
    /// </summary>
    public static readonly PanelStyle Ribbon = Colored("#FF9D6E", "#EF5B3B", "#A8321A") with { Roundness = 0.3f, EdgeHeight = 14 };

    /// <summary>
    /// Filling is a copy of this style, so a new green here also recolours the progress bar.
    /// </summary>
    public static readonly PanelStyle Go = Colored("#9BE15A", "#57B62E", "#3B8A1C");

    public static readonly PanelStyle Other = Colored("#7CCBFF", "#2E8BE0", "#1B5FA8");

    public static readonly PanelStyle Paid = Colored("#FFC95C", "#F59A1B", "#B8650A");

    public static readonly PanelStyle Close = Colored("#FF8C7E", "#E0402F", "#9C2114");

    /// <summary>The background of a text field.</summary>
    public static readonly PanelStyle Sheet = new() { Top = "#FFF6E2", Bottom = "#FFFFFF", Border = "#D9A86C", BorderWidth = 5, Corner = 30 };

    /// <summary>
    /// The border changes colour and grows from 5 to 7, while the fill and the corner of 30 stay as
    /// in Sheet.
    /// </summary>
    public static readonly PanelStyle ActiveSheet = Sheet with { Border = "#57B62E", BorderWidth = 7 };

    public static readonly PanelStyle ScrollTrack = new() { Top = "#D9A566", Bottom = "#D9A566", Corner = 100 };

    public static readonly PanelStyle ScrollHandle = new() { Top = "#FFFDF6", Bottom = "#FFEFD0", Border = "#C98F52", BorderWidth = 4, Corner = 100 };

    /// <summary>A button that can't be pressed now.</summary>
    public static readonly PanelStyle Idle = Colored("#D9D2C7", "#B5ADA0", "#857D70");

    /// <summary>The empty part of a progress bar.</summary>
    public static readonly PanelStyle Track = new() { Top = "#E9C592", Bottom = "#E9C592", Edge = "#B98048", Hollow = 5, Roundness = 0.5f };

    /// <summary>
    /// Undoes what Colored set for buttons: the shadow drops from 10 to 0 and the edge height from
    /// 12 to 6. Roundness rises to 0.5 to match Track.
    /// </summary>
    public static readonly PanelStyle Filling = Go with { Roundness = 0.5f, EdgeHeight = 6, Shadow = 0, Gloss = 4 };

    /// <summary>
    /// Top and Bottom get the same colour, so a cell has a flat ground and callers choose just that
    /// and the rim.
    /// </summary>
    static PanelStyle Cell(Color ground, Color rim) => new() { Top = ground, Bottom = ground, Edge = rim, Hollow = 4, Corner = 22 };

    /// <summary>
    /// The f in 1 / 3f matters: with two integers the division would give 0, and the roundness
    /// would be lost.
    /// </summary>
    static PanelStyle Colored(Color top, Color bottom, Color edge) =>
        new() { Top = top, Bottom = bottom, Edge = edge, EdgeHeight = 12, Roundness = 1 / 3f, Shadow = 10, Gloss = 5 };
}
