/*
 * Shows one page of label samples: markup, icons, plain text, outlines, spacing, shrinking,
 * right-to-left text and wrapping. Samples yields them from top to bottom, Build adds them to a
 * column, and Line and Row give each label its dark background and inset.
 */
using Kestova.Engine;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Everything that a label can do with its text.</summary>
static class TextScene
{
    static readonly TextStyle shadowed = Theme.Heading with { Color = Color.White, Outline = "#1B5FA8", Shadow = "#10305080" };

    /// <summary>
    /// ShrinksTexts is set because some samples are longer than their space on purpose.
    /// </summary>
    public static Exhibit[] Exhibits => [new("Text", Build, ShrinksTexts: true)];

    public static Node Build()
    {
        var page = new Node("Text", Layout.Fill())
        {
            new Panel(new() { Top = "#FFF6E0", Bottom = "#FBE7C3" }),
            new Column { Spacing = 40 },
        };
        foreach (var sample in Samples()) page.Add(sample);
        return page;
    }

    static IEnumerable<Node> Samples()
    {
        yield return Line(90, new Label(
            Theme.Body,
            "<color=#E0402F>Red</color>, <size=140%>large</size>, <size=60%>small</size> and <color=blue>blue</color>"));
        // The numbers in the tags are positions in Icons, so 0 is the coin and 1 is the gem, while
        // the third tag gives its picture by name. The last one sits inside a size tag to show an
        // icon that grows with its text.
        const string icons = "<sprite=0> 250   <sprite=1> 12   <sprite name=\"⚡\"> 84   <size=150%><sprite=0></size> 9";
        yield return Line(90, new Label(Theme.Body, icons) { Icons = ["🪙", "💎"] });
        // Covers what is not valid markup: an unknown tag, a closing tag without an opening one,
        // and a bare less-than sign.
        yield return Line(90, new Label(Theme.Body, "-50<size=70%>%  <unknown> </color> 3 < 5"));
        // IsPlain turns markup off, so a name that contains tags is shown as it was typed and
        // cannot colour itself.
        yield return Line(90, new Label(Theme.Body, "<color=red>A player's own name</color> 🦔") { IsPlain = true });
        // The family is a single visible character made of several joined code points, which must
        // not be drawn as separate people.
        yield return Line(90, new Label(Theme.Body, "სალამი! 👩‍👩‍👧‍👦") { IsPlain = true });
        yield return Line(120, new Label(Theme.Title, "Harvest Feast"));
        yield return Line(90, new Label(shadowed, "Outline and shadow"));
        yield return Line(90, new Label(Theme.Heading with { LetterSpacing = 14 }, "Wide apart"));
        yield return Line(80, new Label(Theme.Heading, "A title that is far too long for its line gets smaller until it fits into it"));
        yield return Line(80, new Label(Theme.Body, "أهلا بكم في Cobble Ford، المستوى 12!"));
        // One x sets both directions, so 0, 0.5 and 1 give the alignments (0, 1), (0.5, 0.5) and
        // (1, 0) and run from one corner through the middle to the opposite one.
        yield return Row(
            230,
            [
                .. new[] { 0, 0.5f, 1 }.Select(x =>
                    new Label(Theme.Small, "Lines wrap where the words let them.") { Lines = 0, Align = new(x, 1 - x) }),
            ]);
        const string longText =
            "A long text gets smaller, too, until all of its many lines fit into the room that there is for them, "
            + "however many there may be in the end.";
        // Lines = 0 lifts the limit on the number of lines. The middle label has a long word
        // without spaces, and the last has more text than the box holds at full size.
        yield return Row(
            230,
            new Label(Theme.Small with { LineHeight = 1.5f }, "These lines stand further apart than usual.") { Lines = 0 },
            new Label(Theme.Body, "Tageshöchstleistungsbelohnung für alle") { Lines = 0 },
            new Label(Theme.Body, longText) { Lines = 0 });
    }

    static Node Line(float height, Label label) => new("Line", Layout.Size(1160, height)) { new Panel(Surfaces.DarkCell), Inset(label) };

    /// <summary>
    /// Meant for three labels: three parts of 373 and two gaps of 20 make 1159 of the 1160
    /// available.
    /// </summary>
    static Node Row(float height, params Label[] labels)
    {
        var row = new Node("Row", Layout.Size(1160, height)) { new Row { Spacing = 20 } };
        foreach (var label in labels) row.Add(new Node("Part", Layout.Size(373, height)) { new Panel(Surfaces.DarkCell), Inset(label) });
        return row;
    }

    /// <summary>
    /// Takes 20 from each side and 6 from top and bottom, so a line of 90 leaves 78 for the text.
    /// </summary>
    static Node Inset(Label label) => new("Text", Layout.Fill(20, 6, 20, 6)) { label };

}
