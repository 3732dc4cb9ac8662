/*
 * Gathers a section line by line and later yields its notes. AddChords and AddNotes continue at
 * the beat where the previous line of the same kind ended. Play passes on the written notes and
 * expands the figures over chords that may come from another section sounding at the same time.
 * Beats count from the section's start, and the caller shifts them into the track.
 */
using System.Globalization;

namespace Kestova.Music;

/// <summary>Some bars of music: written notes, chords, and accompaniment patterns that follow the chords.</summary>
sealed class Section
{
    readonly List<Note> notes = [];
    readonly List<(string Instrument, string[] Steps)> figures = [];
    /// <summary>
    /// The beat at which each instrument's next line begins; the chords have an entry of their own.
    /// The latest end is the section's length, to which figures add nothing.
    /// </summary>
    readonly Dictionary<string, double> ends = [];

    /// <summary>The chords and the beats at which they begin.</summary>
    public List<(double Start, Chord Chord)> Chords { get; } = [];

    /// <summary>In beats.</summary>
    public double Length => ends.Values.DefaultIfEmpty().Max();

    public void AddChords(string text, double bar)
    {
        var start = ends.GetValueOrDefault("");
        var bars = text.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        foreach (var names in bars.Select(static part => part.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
            foreach (var name in names)
            {
                Chords.Add((start, Chord.Read(name)));
                // The chords of a bar share it evenly: in a bar of 4 beats, two chords get 2 each.
                start += bar / names.Length;
            }

        ends[""] = start;
    }

    /// <summary>A further line for the same instrument continues where the previous one ended.</summary>
    public void AddNotes(string instrument, string text, double bar)
    {
        if (text.StartsWith("play ", StringComparison.Ordinal))
        {
            // The steps stay words until Play, since only then are the chords and the length to
            // fill known.
            figures.Add((instrument, text.Split(' ', StringSplitOptions.RemoveEmptyEntries)[1..]));
            return;
        }

        var start = ends.GetValueOrDefault(instrument);
        var isInBars = text.Contains('|');
        foreach (var part in text.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var end = start;
            foreach (var word in part.Split(' ', StringSplitOptions.RemoveEmptyEntries)) end += AddNote(instrument, end, word);
            // Only lines with bar lines are checked. The tolerance lets three notes of 1.333 beats
            // fill a bar of 4.
            if (isInBars && Math.Abs(end - start - bar) > 0.01) throw new InvalidDataException($"The bar '{part}' has {end - start} beats instead of {bar}.");
            start = end;
        }

        ends[instrument] = start;
    }

    /// <summary>The notes of the section over some chords.</summary>
    public IEnumerable<Note> Play(IReadOnlyList<(double Start, Chord Chord)> chords, double length, double bar)
    {
        foreach (var note in notes) yield return note;
        if (chords.Count == 0) yield break;
        // A figure fills one bar and repeats up to the length; the 0.01 keeps a rounding error
        // from adding another bar.
        foreach (var (instrument, steps) in figures)
            for (var start = 0.0; start < length - 0.01; start += bar)
                for (var step = 0; step < steps.Length; step++)
                {
                    if (steps[step] == ".") continue;
                    // Dots prolong the step before them: in "1 . 3 ." over 4 beats, each tone
                    // lasts 2. Dots at the start of a figure are silent.
                    var next = step + 1;
                    while (next < steps.Length && steps[next] == ".") next++;
                    var beat = start + step * bar / steps.Length;
                    // The 0.01 lets a chord that begins on this very beat count despite rounding.
                    var chord = chords.Last(chord => chord.Start <= beat + 0.01).Chord;
                    var (names, strength) = Strength(steps[step]);
                    foreach (var name in names.Split('+'))
                    {
                        var tone = chord.Tone(int.Parse(name, CultureInfo.InvariantCulture), Instruments.All[instrument].Lowest);
                        yield return new(instrument, beat, (next - step) * bar / steps.Length, tone, strength);
                    }
                }
    }

    /// <summary>
    /// Returns the length so that the caller can move on. A mark for strength comes last, after any
    /// length: "-:2" is a rest of 2 beats, and names joined by + sound together. Without a colon
    /// the length is 1.
    /// </summary>
    double AddNote(string instrument, double start, string word)
    {
        var (text, strength) = Strength(word);
        var (names, length) = text.Split(':') is [var before, var after] ? (before, double.Parse(after, CultureInfo.InvariantCulture)) : (text, 1);
        if (names != "-") notes.AddRange(names.Split('+').Select(name => new Note(instrument, start, length, Chord.Key(name), strength)));
        return length;
    }

    /// <summary>
    /// The word must not be empty; the callers drop empty entries when they split.
    /// </summary>
    static (string Text, double Strength) Strength(string word) => word[^1] switch
    {
        '!' => (word[..^1], 1.4),
        '?' => (word[..^1], 0.6),
        _ => (word, 1),
    };
}
