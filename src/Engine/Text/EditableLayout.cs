using System.Globalization;
using System.Numerics;
using SkiaSharp;
using Topten.RichTextKit;

namespace Kestova.Engine;

/// <summary>A text layout for editing, which maps between string indices and positions.</summary>
sealed class EditableLayout
{
    readonly string text;
    readonly TextLayout layout;

    /// <summary>
    /// Where in the string each code point of the layout begins, and then the string's end. An emoji that is shown as a picture
    /// is one code point there, however many it has.
    /// </summary>
    readonly List<int> starts = [];

    /// <param name="width">Where lines wrap; infinite for a single line.</param>
    public EditableLayout(string text, TextStyle style, float width)
    {
        this.text = text;
        var spans = Split(style);

        // An empty line has no height, so the caret would have none either.
        if (text is [] or [.., '\n']) spans.Add(new(" ", style));
        layout = new(spans, width, 0);
        IsRightToLeft = IsBackwardAt(0);
    }

    public Vector2 Size => layout.Size;

    public bool HasIcons => layout.HasIcons;

    public bool IsRightToLeft { get; }

    /// <summary>The text has one style, so its lines are equally high.</summary>
    public float LineHeight => layout.Size.Y / layout.Lines.Count;

    /// <summary>The upper end of the caret, from the upper left corner of the text.</summary>
    public Vector2 CaretAt(int index)
    {
        var codePoint = ToCodePoint(index);
        var run = RunAt(codePoint);
        return new(run.GetXCoordOfCodePointIndex(codePoint), LineOf(run) * LineHeight);
    }

    /// <summary>The caret index nearest to a point.</summary>
    public int IndexAt(Vector2 point)
    {
        var (index, end) = RangeOf(Math.Clamp((int)MathF.Floor(point.Y / LineHeight), 0, layout.Lines.Count - 1));
        var (nearest, least) = (index, float.PositiveInfinity);
        while (true)
        {
            var distance = MathF.Abs(CaretAt(index).X - point.X);
            if (distance < least) (nearest, least) = (index, distance);
            if (index >= end) return nearest;
            index += StringInfo.GetNextTextElementLength(text, index);
        }
    }

    /// <summary>Returns the first and last caret index of the line that contains the given index.</summary>
    public (int Start, int End) LineAt(int index) => RangeOf(LineOf(RunAt(ToCodePoint(index))));

    /// <summary>Whether the character at an index is in a right-to-left run.</summary>
    public bool IsBackwardAt(int index)
    {
        var codePoint = Math.Min(ToCodePoint(index), Math.Max(0, ToCodePoint(text.Length) - 1));
        foreach (var run in layout.Block.FontRuns)
        {
            if (codePoint >= run.Start && codePoint < run.End) return run.Direction == TextDirection.RTL;
        }

        return false;
    }

    public void Paint(SKCanvas canvas, Vector2 corner)
    {
        canvas.Save();
        canvas.Translate(corner.X, corner.Y);
        layout.Paint(canvas);
        canvas.Restore();
    }

    /// <summary>The emoji, which <see cref="Paint"/> leaves room for.</summary>
    public void DrawIcons(Painter painter, SKPaint? paint) => layout.DrawIcons(painter, paint);

    /// <summary>With bidirectional text, the selection may consist of several ranges in one line.</summary>
    /// <param name="thickness">Of the band above each line's lower edge; none to fill the line.</param>
    public void PaintSelection(SKCanvas canvas, int start, int end, SKPaint paint, float? thickness = null)
    {
        var (from, to) = (ToCodePoint(start), ToCodePoint(end));
        for (var i = 0; i < layout.Lines.Count; i++)
        {
            foreach (var run in layout.Lines[i].Runs)
            {
                if (run.Start >= to || run.End <= from) continue;
                var one = run.GetXCoordOfCodePointIndex(Math.Max(from, run.Start));
                var other = run.GetXCoordOfCodePointIndex(Math.Min(to, run.End));
                var bottom = (i + 1) * LineHeight;
                canvas.DrawRect(new(Math.Min(one, other), bottom - (thickness ?? LineHeight), Math.Max(one, other), bottom), paint);
            }
        }
    }

    /// <summary>The caret's indices in a line. The one after its trailing space or line break belongs to the next line.</summary>
    (int Start, int End) RangeOf(int lineNumber)
    {
        var line = layout.Lines[lineNumber];
        return (ToIndex(line.Start), lineNumber == layout.Lines.Count - 1 ? text.Length : ToIndex(line.End - 1));
    }

    int LineOf(FontRun run) => layout.Lines.IndexOf(run.Line);

    /// <summary>The run that a caret stands in. Between two directions, it stays with right-to-left letters that it follows.</summary>
    FontRun RunAt(int codePoint)
    {
        var runs = layout.Block.FontRuns;
        var number = runs.Count - 1;
        while (number > 0 && runs[number].Start > codePoint) number--;
        var run = runs[number];
        var isAfterLetters = number > 0
            && run.Start == codePoint
            && runs[number - 1] is { Direction: TextDirection.RTL, RunKind: not FontRunKind.TrailingWhitespace };
        return isAfterLetters && runs[number - 1].Line == run.Line ? runs[number - 1] : run;
    }

    List<TextSpan> Split(TextStyle style)
    {
        List<TextSpan> spans = [];
        var (stage, plainFrom) = (Stage.Current, 0);
        for (var at = 0; at < text.Length;)
        {
            starts.Add(at);
            if (stage.Markup.EmojiAt(text.AsSpan(at)) is not { } emoji)
            {
                at += char.IsSurrogatePair(text, at) ? 2 : 1;
                continue;
            }

            if (at > plainFrom) spans.Add(new(text[plainFrom..at], style));
            spans.Add(new(TextSpan.IconCharacter, style, stage.Pictures[emoji]));
            plainFrom = at += emoji.Length;
        }

        if (plainFrom < text.Length) spans.Add(new(text[plainFrom..], style));
        starts.Add(text.Length);
        return spans;
    }

    int ToCodePoint(int index)
    {
        var found = starts.BinarySearch(index);
        return found >= 0 ? found : ~found - 1;
    }

    int ToIndex(int codePoint) => starts[Math.Clamp(codePoint, 0, starts.Count - 1)];
}
