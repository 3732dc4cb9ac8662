/*
 * Turns a score file into tracks in two stages. Read strips comments and hands each remaining line
 * to Add, which updates the parser's state: the current section, the bar length, the seats and the
 * latest heading. Only after the last line does Write turn each heading into a Track, so a form
 * may name sections that stand further down, and the tracks of a file share one set of seats.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Kestova.Music;

/// <summary>
/// Parses a score; Scores/village.txt explains the format. Settings before the first track apply to all tracks in the file.
/// </summary>
public sealed partial class Score
{
    readonly List<Heading> headings = [];
    readonly Dictionary<string, Section> sections = [];
    readonly Dictionary<string, MixPosition> seats = [];
    /// <summary>
    /// Each track line copies this as its starting point, so it no longer changes once a heading
    /// exists. It has no section of its own.
    /// </summary>
    Heading common = new(new(""), null, null);
    Section section = new();
    double bar = 4;

    /// <summary>The heading that the next setting applies to.</summary>
    Heading Latest
    {
        get => headings.Count > 0 ? headings[^1] : common;
        set
        {
            if (headings.Count > 0) headings[^1] = value;
            else common = value;
        }
    }

    public static IReadOnlyList<Track> Read(string file)
    {
        var score = new Score();
        var number = 0;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            try
            {
                if (Comment().Replace(line, "").Trim() is { Length: > 0 } text) score.Add(text);
            }
            catch (Exception exception) when (exception is InvalidDataException or FormatException or KeyNotFoundException)
            {
                throw new InvalidDataException($"{file}({number}): {exception.Message}", exception);
            }
        }

        return [.. score.headings.Select(score.Write)];
    }

    void Add(string line)
    {
        // Only the first white space splits, so the rest keeps its inner spaces: "room 0.2 0.6"
        // gives "room" and "0.2 0.6", while a lone "loop" gets an empty rest.
        var (word, rest) = line.Split((char[]?)null, 2, StringSplitOptions.TrimEntries) is [var first, var second] ? (first, second) : (line, "");
        switch (word)
        {
            case "track":
                // The track's own section is not entered in sections, so no form can name it.
                section = new();
                headings.Add(common with { Track = common.Track with { Name = rest }, Own = section });
                break;
            case "section":
                // Notes and chords now go to this section, but settings still go to the latest
                // track.
                sections.Add(rest, section = new());
                break;
            case "bar":
                bar = Number(rest);
                break;
            case "seat":
                AddSeat(rest);
                break;
            case "chords":
                section.AddChords(rest, bar);
                break;
            case "form":
                Latest = Latest with { Form = rest };
                break;
            default:
                // Instruments are looked up first, so only a word that names none is tried as a
                // setting.
                if (Instruments.All.ContainsKey(word)) section.AddNotes(word, rest, bar);
                else Latest = Latest with { Track = Set(Latest.Track, word, rest) };
                break;
        }
    }

    void AddSeat(string text)
    {
        if (text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var instrument, var volume, var side])
            throw new InvalidDataException("A seat needs an instrument, its volume, and its side from -1 to 1.");
        seats[instrument] = new(Number(volume), Number(side));
    }

    /// <summary>
    /// Returns a changed copy. Looseness is written in milliseconds and kept in seconds: "loose 15"
    /// gives 0.015.
    /// </summary>
    static Track Set(Track track, string word, string rest) => word switch
    {
        "tempo" => track with { Tempo = Number(rest) },
        "loudness" => track with { Loudness = Number(rest) },
        "mono" => track with { IsMono = true },
        "loop" => track with { IsLoop = true },
        "ring" => track with { Ring = Number(rest) },
        "loose" => track with { Looseness = Number(rest) / 1000 },
        "room" when rest.Split(' ') is [var share, var echo] => track with { Reverb = new(Number(share), Number(echo)) },
        _ => throw new InvalidDataException($"'{word}' is neither an instrument nor a setting."),
    };

    /// <summary>
    /// Lays the groups of sections end to end. A group lasts as long as its longest layer, and the
    /// first layer with chords supplies them to all: layers of 16 and 12 beats move the next group
    /// on by 16.
    /// </summary>
    Track Write(Heading heading)
    {
        var notes = new List<Note>();
        var end = 0.0;
        foreach (var layers in Parts(heading))
        {
            var length = layers.Max(static layer => layer.Length);
            var chords = layers.Find(static layer => layer.Chords.Count > 0)?.Chords ?? [];
            notes.AddRange(layers.SelectMany(layer => layer.Play(chords, length, bar)).Select(note => note with { Start = note.Start + end }));
            end += length;
        }

        return heading.Track with { Notes = notes, Length = end, Seats = seats };
    }

    /// <summary>Returns the sections in playing order, grouped with those that play at the same time.</summary>
    IEnumerable<List<Section>> Parts(Heading heading)
    {
        // Without a form, the track is its own section alone. The form "a b+c a" gives three
        // groups: a, then b and c together, then a again.
        if (heading.Form is null) return [[heading.Own!]];
        return heading.Form.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(part => part.Split('+').Select(Find).ToList());

        Section Find(string name) =>
            sections.TryGetValue(name, out var known)
                ? known
                : throw new InvalidDataException($"'{heading.Track.Name}' wants the section '{name}', which is nowhere written.");
    }

    /// <summary>
    /// The invariant culture reads "0.5" alike on machines that use a decimal comma.
    /// </summary>
    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// A # opens a comment only with white space or a line edge on both sides, so one inside a word
    /// is kept.
    /// </summary>
    [GeneratedRegex(@"(^|\s)#(\s.*|$)")]
    private static partial Regex Comment();

    /// <summary>A partly parsed track: its settings, its own notes and the order of its sections.</summary>
    sealed record Heading(Track Track, Section? Own, string? Form);
}
