/*
 * Builds one button per locale, once, in the constructor, and keeps its plate and mark under the
 * locale's id. Later changes only restyle these pairs: Show and Choose both call MarkChosen, which
 * compares each key with the current locale. The title is localized text, while the buttons take
 * their names from GetLanguageName.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>Lists all languages by their native names. A choice applies at once, and the popup stays open to show the result.</summary>
public sealed class LanguagePopupView : FramedPopup
{
    readonly Dictionary<string, (Panel Plate, Node Mark)> buttons = [];

    public LanguagePopupView()
    {
        var list = new Node("Languages") { new Grid(2, new(446, 150)) { Spacing = 22 } };
        foreach (var language in MergeLocalization.localesIds) list.Add(BuildButton(language));
        Frame = PopupFrame.Build(MergeLocalization.Localized("ui_settings_language"), new(1030, 1210), () => TryHide(), list);
    }

    public static Node Build() => new("Language", Layout.Fill()) { new LanguagePopupView() };

    public override bool Show()
    {
        // The language may have changed since the popup was last open, so the marks are renewed
        // before it appears.
        MarkChosen();
        return base.Show();
    }

    protected override void SetInactiveTopPanel() => CurrencyBarState.SetCustomTopPanel(Node, 1);

    Node BuildButton(string language)
    {
        var (plate, mark) = buttons[language] = (
            new(Surfaces.Card),
            new("Mark", Layout.At(1, 1, 70, 70).Move(14, 14)) { new Picture("check") { Touchable = false } });
        return new(language)
        {
            plate,
            new Button(() => Choose(language)),
            new Node("Name", Layout.Fill(24, 8, 24, 18))
            {
                new Label(Theme.Heading with { Language = language }, MergeLocalization.GetLanguageName(language)) { Touchable = false },
            },
            mark,
        };
    }

    void Choose(string language)
    {
        // The locale must change first, since MarkChosen reads currentLocaleID; in the other order
        // the mark would stay on the previous language.
        MergeLocalization.SelectLocale(language);
        MarkChosen();
    }

    void MarkChosen()
    {
        foreach (var (language, (plate, mark)) in buttons)
        {
            mark.Active = language == MergeLocalization.currentLocaleID;
            plate.Style = mark.Active ? Surfaces.ReadyCard : Surfaces.Card;
        }
    }
}
