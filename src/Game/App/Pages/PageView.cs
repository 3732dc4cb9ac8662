/*
 * Builds a popup page to read from a title key and a list of sections. Show is the only way in:
 * the private constructor turns each section into a card, stacks the cards in a column and puts
 * them into the popup frame with a scroll view and its bar. The frame's close action and the back
 * key both end in Close.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>A part of a page. Its heading has the key <paramref name="Key"/> with "_title" after it.</summary>
public sealed record PageSection(string Picture, string Key);

/// <summary>A page to read, with a card for each section.</summary>
public sealed class PageView : StandaloneDialog
{
    PageView(string titleKey, IEnumerable<PageSection> sections)
    {
        // The column starts at height 0 and is fitted in height only, so it grows with its cards
        // while keeping the width of the page.
        var cards = new Node("Cards", Layout.Top(0)) { new Column { Spacing = 24, Align = new(0.5f, 1) }, new Fit(width: false) };
        foreach (var section in sections) cards.Add(Card(section));

        var view = new ScrollView(cards);
        Frame = PopupFrame.Build(MergeLocalization.Localized(titleKey), new(1100, 1600), () => Close(), new("Content")
        {
            new Node("Page", Layout.Fill(0, 0, 44, 0)) { new Mask(26), view, cards },
            ScrollBars.Build(view, Layout.Right(26, 10)),
        });
    }

    public static void Show(string titleKey, IEnumerable<PageSection> sections) =>
        Stage.Root.Add(Build("Page", new PageView(titleKey, sections)));

    public override bool HandleBack()
    {
        Close();
        return true;
    }

    /// <summary>
    /// The heading has a fixed height of 96, while the text below takes the height its words need,
    /// and the card grows with both.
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
