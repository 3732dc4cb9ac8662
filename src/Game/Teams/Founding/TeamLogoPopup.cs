/*
 * Shows the crests in a grid and marks the current one. Fill sets the receiver and the mark, and
 * each tap goes through SetCurrentLogo, which moves the mark and tells the receiver. The buttons
 * only close the popup, as there is nothing left to confirm.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>All crests. Each tap counts at once, however the popup is closed afterwards.</summary>
public sealed class TeamLogoPopup : FramedPopup
{
    const float Cell = 250, Spacing = 24;
    const int Columns = 3;

    /// <summary>
    /// Holds the very plates and marks that stand in the grid, by crest name, so changing them here
    /// changes what is shown.
    /// </summary>
    readonly Dictionary<string, (Panel Plate, Node Mark)> cells = [];
    Action<string>? setLogo;

    public TeamLogoPopup()
    {
        var grid = new Node("Logos", Layout.Top(0)) { new Grid(Columns, new(Cell)) { Spacing = Spacing }, new Fit(width: false) };
        foreach (var name in TeamLogos.Names) grid.Add(BuildCell(name));
        Frame = PopupFrame.Column(Text("ui_clubs_logo"), Dismiss, grid, PopupParts.Continue(Text("ui_social_popup_error_button"), Dismiss));
    }

    /// <summary>
    /// The receiver is set first and is therefore called at once with the current crest, so it must
    /// cope with getting back the value it already has.
    /// </summary>
    public void Fill(string current, Action<string> chosen)
    {
        setLogo = chosen;
        SetCurrentLogo(current);
    }

    Node BuildCell(string name)
    {
        var (plate, mark) = cells[name] = (new(Surfaces.Card), Icon(new("check"), Layout.At(1, 1, 76, 76).Move(12, 12)));
        return new(name) { plate, new Button(() => SetCurrentLogo(name)), Icon(new(name), Layout.Fill(22, 18, 22, 28)), mark };
    }

    void SetCurrentLogo(string current)
    {
        // Goes over all cells, which also clears the former mark. A name without a cell leaves
        // none marked but is still passed on.
        foreach (var (name, (plate, mark)) in cells)
        {
            mark.Active = name == current;
            plate.Style = mark.Active ? Surfaces.ReadyCard : Surfaces.Card;
        }

        setLogo?.Invoke(current);
    }
}
