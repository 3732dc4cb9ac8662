namespace Kestova.Game.Ui;

/// <summary>A text field on a paper background, with a green rim while it is edited.</summary>
public static class TextInputPanel
{
    public static readonly TextFieldStyle Style = new(Theme.Body, Theme.Body with { Color = "#B98F63" })
    {
        Caret = "#3B8A1C",
        Selection = "#BFE79A",
        Padding = new(32, 14),
    };

    public static Node Build(TextField field, Layout layout)
    {
        var sheet = new Panel(Surfaces.Sheet);
        field.Began += () => sheet.Style = Surfaces.ActiveSheet;
        field.Ended += _ => sheet.Style = Surfaces.Sheet;
        return new("Sheet", layout) { sheet, field };
    }
}
