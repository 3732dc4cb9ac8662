using System.Numerics;
using SkiaSharp;
using Topten.RichTextKit;

namespace Kestova.Engine;

/// <summary>A text layout for editing, which maps between string indices and positions.</summary>
sealed class EditableLayout
{
    readonly string text;
    readonly TextLayout layout;

    /// <param name="width">Where lines wrap; infinite for a single line.</param>
    public EditableLayout(string text, TextStyle style, float width)
    {
        // An empty line has no height, so the caret would have none either.
        var shown = text is [] or [.., '\n'] ? text + ' ' : text;
        this.text = text;
        layout = new([new(shown, style)], width, 0);
        IsRightToLeft = IsBackwardAt(0);
    }

    public Vector2 Size => layout.Size;

    public bool IsRightToLeft { get; }

    /// <summary>The text has one style, so its lines are equally high.</summary>
    public float LineHeight => layout.Size.Y / layout.Lines;

    /// <summary>The upper end of the caret, from the upper left corner of the text.</summary>
    public Vector2 CaretAt(int index)
    {
        var caret = layout.Block.GetCaretInfo(new(ToCodePoint(index)));
        return new(caret.CaretXCoord, caret.LineIndex * LineHeight);
    }

    public int IndexAt(Vector2 point)
    {
        var line = Math.Clamp((int)MathF.Floor(point.Y / LineHeight), 0, layout.Lines - 1);
        var place = layout.Block.HitTestLine(line, point.X).ClosestCodePointIndex;
        return ToIndex(Math.Clamp(place, layout.Block.Lines[line].Start, LastPlaceOf(layout.Block.Lines[line])));
    }

    /// <summary>The first and the last place for the caret in the line that holds another.</summary>
    public (int Start, int End) LineAt(int index)
    {
        var line = layout.Block.Lines[layout.Block.GetCaretInfo(new(ToCodePoint(index))).LineIndex];
        return (ToIndex(line.Start), ToIndex(LastPlaceOf(line)));
    }

    /// <summary>Whether the character at an index is in a right-to-left run.</summary>
    public bool IsBackwardAt(int index)
    {
        var place = Math.Min(ToCodePoint(index), Math.Max(0, ToCodePoint(text.Length) - 1));
        foreach (var run in layout.Block.FontRuns)
        {
            if (place >= run.Start && place < run.End) return run.Direction == TextDirection.RTL;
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

    /// <summary>Text that runs in two directions may be selected in several stretches of one line.</summary>
    public void PaintSelection(SKCanvas canvas, int start, int end, SKPaint paint)
    {
        var (from, to) = (ToCodePoint(start), ToCodePoint(end));
        for (var i = 0; i < layout.Lines; i++)
        {
            foreach (var run in layout.Block.Lines[i].Runs)
            {
                if (run.Start >= to || run.End <= from) continue;
                var one = run.GetXCoordOfCodePointIndex(Math.Max(from, run.Start));
                var other = run.GetXCoordOfCodePointIndex(Math.Min(to, run.End));
                canvas.DrawRect(new(Math.Min(one, other), i * LineHeight, Math.Max(one, other), (i + 1) * LineHeight), paint);
            }
        }
    }

    /// <summary>The place after the blank or the line end on which a line breaks already belongs to the next line.</summary>
    int LastPlaceOf(TextLine line) => line.NextLine is null ? ToCodePoint(text.Length) : line.End - 1;

    /// <summary>The text library counts code points, the string UTF-16 units.</summary>
    int ToCodePoint(int index)
    {
        var count = 0;
        for (var i = 0; i < index; i++)
        {
            if (!char.IsLowSurrogate(text[i])) count++;
        }

        return count;
    }

    int ToIndex(int codePoint)
    {
        var index = 0;
        for (; codePoint > 0 && index < text.Length; codePoint--) index += char.IsHighSurrogate(text[index]) ? 2 : 1;
        return index;
    }
}
