using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>The first row of a side job's screens: the host, and what they say.</summary>
static class HostRow
{
    const float Size = 270;

    public static Node Build(ActivityLook look, Label speech, string? portrait = null)
    {
        (speech.Lines, speech.Touchable) = (0, false);
        return new("Host and words", Layout.Top(Size + 30))
        {
            new Node("Words", Layout.Fill(Size + 70, 6, 14, 6)) { new Panel(Surfaces.Bubble), new Node("Text", Layout.Fill(28, 14, 28, 22)) { speech } },
            look.BuildMedallion(Layout.At(0, 0.5f, Size, Size).Move(26, 6), portrait),
        };
    }
}
