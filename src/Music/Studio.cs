namespace Kestova.Music;

/// <summary>Renders a track's notes with reverb and normalises its loudness.</summary>
public static class Studio
{
    const int Rate = Recording.Rate;

    /// <summary>The tail is trimmed where it falls below this fraction of the peak.</summary>
    const double Silence = 0.008;

    /// <summary>The peak limit, which leaves headroom for the encoder.</summary>
    const double Ceiling = 0.8;

    public static Recording Record(Track track)
    {
        var beat = 60 / track.Tempo * Rate;
        var length = (int)Math.Round(track.Length * beat);
        var recording = new Recording(length + 8 * Rate);
        var chance = new Random(1);
        foreach (var note in track.Notes)
        {
            var start = (int)(note.Start * beat + chance.NextDouble() * track.Looseness * Rate);
            var strength = note.Strength * (track.Looseness > 0 ? Stress(note.Start) * (0.92 + 0.16 * chance.NextDouble()) : 1);
            var sound = Instruments.All[note.Instrument].Play(new(note.Pitch, note.Length * beat / Rate, strength, chance));
            var seat = track.Seats.GetValueOrDefault(note.Instrument, new(1, 0));
            var (left, right) = (seat.Volume * Math.Cos((seat.Side + 1) * Math.PI / 4), seat.Volume * Math.Sin((seat.Side + 1) * Math.PI / 4));
            for (var i = 0; i < sound.Length && start + i < recording.Length; i++)
            {
                recording.Left[start + i] += left * sound[i];
                recording.Right[start + i] += right * sound[i];
            }
        }

        Reverb.Add(recording, track.Reverb);
        if (track.IsLoop) recording.Wrap(length);
        else End(recording, length + (int)(track.Ring * Rate));
        recording.Scale(Math.Min(Math.Pow(10, (track.Loudness - Loudness.Of(recording)) / 20), Ceiling / recording.Peak));
        return recording;
    }

    /// <summary>Accents the first beat of a bar, the third a little, and plays off-beat notes softer.</summary>
    static double Stress(double beat) => (beat % 4) switch { 0 => 1.1, 2 => 1, 1 or 3 => 0.92, _ => 0.8 };

    static void End(Recording recording, int latest)
    {
        var quiet = recording.Peak * Silence;
        var end = Math.Min(latest, recording.Length);
        while (end > 0 && Math.Abs(recording.Left[end - 1]) < quiet && Math.Abs(recording.Right[end - 1]) < quiet) end--;
        recording.Cut(end, Math.Min(end / 3, Rate / 5));
    }
}
