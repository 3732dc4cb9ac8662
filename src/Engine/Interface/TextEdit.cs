using System.Globalization;
using System.Text;

namespace Kestova.Engine;

/// <summary>The editing state of a text: caret, selection and operations. The caret never stops inside a grapheme cluster.</summary>
sealed class TextEdit
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>The other end of the selection; the caret itself when there is none.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public bool HasSelection => Caret != Anchor;

    public string Selected => Text[Start..End];

    /// <summary>The longest text, counted as <see cref="string.Length"/> does; 0 for no limit.</summary>
    public int Limit { get; set; }

    /// <summary>Whether line breaks are kept; otherwise they become spaces.</summary>
    public bool IsMultiline { get; set; }

    public void MoveTo(int index, bool selects = false)
    {
        Caret = index >= Text.Length ? Text.Length : Before(index + 1);
        if (!selects) Anchor = Caret;
    }

    public void SelectAll() => (Anchor, Caret) = (0, Text.Length);

    /// <summary>Replaces the selection with the text, truncated to the length limit.</summary>
    public void Insert(string text)
    {
        text = Clean(text);
        if (Limit > 0) text = Fit(text, Limit - Text.Length + End - Start);
        var end = Start + text.Length;
        Text = string.Concat(Text.AsSpan(0, Start), text, Text.AsSpan(End));
        MoveTo(end);
    }

    /// <summary>Deletes the selection, or else the character beside the caret.</summary>
    public void Erase(bool forward)
    {
        if (!HasSelection) Anchor = forward ? After(Caret) : Before(Caret);
        Insert("");
    }

    /// <summary>The next grapheme boundary.</summary>
    public int After(int index) => index < Text.Length ? index + StringInfo.GetNextTextElementLength(Text, index) : index;

    /// <summary>The previous grapheme boundary.</summary>
    public int Before(int index)
    {
        var boundary = 0;
        for (var next = After(0); next < index && next < Text.Length; next = After(next)) boundary = next;
        return boundary;
    }

    string Clean(string text)
    {
        var clean = new StringBuilder(text.Length);
        foreach (var sign in text.ReplaceLineEndings("\n").EnumerateRunes())
        {
            if (!Rune.IsControl(sign) || (sign.Value == '\n' && IsMultiline)) clean.Append(sign);
            else if (sign.Value is '\n' or '\t') clean.Append(' ');
        }

        return clean.ToString();
    }

    static string Fit(string text, int room)
    {
        var length = 0;
        while (length < text.Length && StringInfo.GetNextTextElementLength(text, length) is var next && length + next <= room) length += next;
        return text[..length];
    }
}
