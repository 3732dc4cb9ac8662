/*
 * Shows a titled page of picture cards in a scrolling dialog. Show is the way in: it builds the
 * dialog through the private constructor and adds it to the stage's root. The constructor turns
 * each section into a card, and both the frame's close action and the back key end in Close.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Platform;

/// <summary>A part of a page. Its heading has the key <paramref name="Key"/> with "_title" after it.</summary>
public sealed record PageSection(string Picture, string Key);

/// <summary>A page to read, with a card for each section.</summary>
public sealed class PageView : StandaloneDialog
{
    PageView(string titleKey, IEnumerable<PageSection> sections) =>
        Frame = PopupFrame.Column(MergeLocalization.Localized(titleKey), () => Close(), ScrollingRows.Build(sections.Select(Card)));

    public static void Show(string titleKey, IEnumerable<PageSection> sections) =>
        Stage.Root.Add(Build("Page", new PageView(titleKey, sections)));

    /// <summary>
    /// Unlike UIConsentPopup, which ignores the back key, a page has no answer to wait for and
    /// closes.
    /// </summary>
    public override bool HandleBack()
    {
        Close();
        return true;
    }

    /// <summary>
    /// One key serves three times: "page_terms_free" names the node and finds the body text, and
    /// "page_terms_free_title" finds the heading. A new section therefore needs both texts.
    /// </summary>
    static Node Card(PageSection section) => new(section.Key, Layout.Top(0))
    {
        new Panel(Surfaces.LightCell),
        new Column { Spacing = 8, Padding = new(0, 26) },
        new Fit(width: false),
        new Node("Heading", Layout.Top(96))
        {
            new ReadingOrder(),
            new Node("Picture", Layout.At(0, 0.5f, 92, 92).Move(30, 0)) { new Picture(section.Picture) },
            new Node("Words", Layout.Fill(144, 0, 30, 0))
            {
                new Label(Theme.Heading, MergeLocalization.Localized($"{section.Key}_title")) { Align = new(0, 0.5f) },
            },
        },
        new Node("Text", Layout.Top(0, 36))
        {
            new ReadingOrder(),
            new Label(Theme.Body, MergeLocalization.Localized(section.Key)) { Lines = 0, Align = new(0, 1) },
            new Fit(width: false),
        },
    };
}
