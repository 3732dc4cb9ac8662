using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>One line of the settings: a picture, a name, and a switch or button at its end.</summary>
public static class SettingsRow
{
    public const float Height = 144;

    public static Node Build(string name, string picture, Label label, Node control)
    {
        control.Layout = Layout.At(1, 0.5f, control.Width, control.Height).Move(-26, 2);
        label.Align = new(0, 0.5f);
        return new(name, Layout.Top(Height))
        {
            new ReadingOrder(),
            new Panel(Surfaces.LightCell),
            new Node("Picture", Layout.At(0, 0.5f, 92, 92).Move(30, 0)) { new Picture(picture) },
            new Node("Name", Layout.Fill(152, 10, control.Width + 50, 10)) { label },
            control,
        };
    }

    /// <param name="key">The key of its text.</param>
    public static Node Build(string picture, string key, Node control) =>
        Build(key, picture, new Label(Theme.Number, Content.MergeLocalization.Localized(key)), control);
}
