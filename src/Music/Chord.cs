using System.Globalization;

namespace Kestova.Music;

/// <summary>A chord by its name, such as G, F#m or D7.</summary>
readonly record struct Chord(int Root, bool IsMinor)
{
    public static Chord Read(string name)
    {
        var (root, length) = Letter(name);
        return new(root, name[length..].StartsWith('m'));
    }

    /// <summary>A note by its name and octave, such as D5 or F#4.</summary>
    public static int Key(string name)
    {
        var (letter, length) = Letter(name);
        return int.TryParse(name[length..], NumberStyles.None, CultureInfo.InvariantCulture, out var octave)
            ? letter + 12 * (octave + 1)
            : throw new InvalidDataException($"'{name}' is no note.");
    }

    /// <summary>Returns the key of a chord degree: 1, 3, 5 and 7, or the same an octave higher as 8, 10, 12 and 14.</summary>
    /// <param name="lowest">The chord's root is the first one at or above this key.</param>
    public int Tone(int step, int lowest)
    {
        var above = ((step - 1) % 7) switch
        {
            0 => 0,
            2 => IsMinor ? 3 : 4,
            4 => 7,
            6 => 10,
            _ => throw new InvalidDataException($"{step} is no step of a chord."),
        };
        return lowest + (Root - lowest % 12 + 12) % 12 + above + (step - 1) / 7 * 12;
    }

    static (int Key, int Length) Letter(string name)
    {
        var key = name[0] switch
        {
            'C' => 0,
            'D' => 2,
            'E' => 4,
            'F' => 5,
            'G' => 7,
            'A' => 9,
            'B' => 11,
            _ => throw new InvalidDataException($"'{name}' is no note."),
        };
        return name.Length > 1 && name[1] is '#' or 'b' ? ((key + (name[1] == '#' ? 1 : 11)) % 12, 2) : (key, 1);
    }
}
