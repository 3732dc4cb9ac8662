namespace Kestova.Game.Ui;

/// <summary>
/// The rows of a <see cref="PopupFrame.Column(LocalizedText, Action?, ReadOnlySpan{Node})"/>. Each knows its height, and one that is
/// switched off takes no room. Any other node with <c>Layout.Top(height)</c> or a fixed size can stand among them.
/// </summary>
public static class PopupParts
{
    const float ButtonWidth = 460, ButtonHeight = 140, PairedButtonWidth = 410;
    const int RewardsInRow = 5;

    public static Node Picture(string name, float size = 260) => Picture(new Picture(name), size);

    public static Node Picture(Picture picture, float size = 260)
    {
        picture.Touchable = false;
        return new("Picture", Layout.Top(size)) { picture };
    }

    public static Node Heading(LocalizedText words) => Text(new Label(Theme.Heading, words));

    public static Node Text(LocalizedText words) => Text(new Label(Theme.Body, words));

    /// <summary>Wraps a label that the popup keeps to change it; the row grows with the text.</summary>
    public static Node Text(Label label)
    {
        (label.Lines, label.Touchable) = (0, false);
        return new("Text", Layout.Top(0, 20)) { label, new Fit(width: false) };
    }

    /// <summary>A tray for rewards that wraps when there are many. <c>CommonRewardConverter.FillRewardElements</c> fills it.</summary>
    public static Node Rewards() => new("Rewards", Layout.Top(0, 10))
    {
        new Panel(Surfaces.LightCell) { Touchable = false },
        new Grid(RewardsInRow, RewardIcon.Size.SizeDelta) { Spacing = 16, Padding = new(20) },
        new Fit(width: false),
    };

    public static Node Countdown(Countdown countdown) => new("Countdown", Layout.Top(84)) { countdown };

    public static Node Continue(LocalizedText words, Action click) => Button(words, Surfaces.Go, ButtonRole.Continue, click);

    public static Node Dismiss(LocalizedText words, Action click) => Button(words, Surfaces.Other, ButtonRole.Dismiss, click);

    public static Node Button(LocalizedText words, PanelStyle surface, ButtonRole role, Action click) =>
        Buttons.Text(words, surface, Layout.Size(ButtonWidth, ButtonHeight), click, role);

    /// <param name="caption">Stands above the price; without one the price fills the button.</param>
    public static Node Buy(Cost cost, Action click, LocalizedText caption = default) =>
        Buy(new PricedButton(cost.Surface) { LocalizedText = caption, Cost = cost, OnClick = click });

    /// <summary>Places a button that the popup keeps to change its <see cref="PricedButton.Cost"/>.</summary>
    public static Node Buy(PricedButton button) => new("Buy", Layout.Size(ButtonWidth, ButtonHeight)) { button };

    /// <summary>Two buttons side by side; one that is switched off leaves the middle to the other.</summary>
    public static Node Pair(Node left, Node right)
    {
        left.Width = right.Width = PairedButtonWidth;
        return new("Buttons", Layout.Top(ButtonHeight)) { new Row { Spacing = 28 }, left, right };
    }
}
