namespace Kestova.Music;

/// <summary>The parameters of one played note.</summary>
readonly record struct Touch(double Pitch, double Seconds, double Strength, Random RandomSource);

/// <param name="Lowest">The lowest key that it plays in an accompaniment.</param>
sealed record Instrument(Func<Touch, double[]> Play, int Lowest = 60);

/// <summary>The instruments that scores can use. Each peaks at about 1 for a note of normal strength.</summary>
static class Instruments
{
    public static IReadOnlyDictionary<string, Instrument> All { get; } = new Dictionary<string, Instrument>
    {
        ["guitar"] = new(static touch => PluckedStrings.Pluck(touch, 2.6, 0.35), 48),
        ["bass"] = new(static touch => StruckInstruments.Strike(touch, 0.006, 0, (1, 1, 1.8), (2, 0.45, 1.1), (3, 0.16, 0.6), (4, 0.05, 0.3)), 38),
        ["flute"] = new(SustainedInstruments.Flute, 72),
        ["strings"] = new(SustainedInstruments.Strings, 55),
        ["kalimba"] = new(static touch => StruckInstruments.Strike(touch, 0.0015, 0.05, (1, 1, 1.5), (2, 0.1, 0.7), (5.42, 0.13, 0.16), (8.9, 0.04, 0.07)), 67),
        ["marimba"] = new(static touch => StruckInstruments.Strike(touch, 0.002, 0.03, (1, 1, 0.75), (3.93, 0.2, 0.18), (9.6, 0.05, 0.05)), 55),
        ["bell"] = new(static touch => StruckInstruments.Strike(touch, 0.001, 0.01, (1, 1, 1.3), (2.76, 0.22, 0.5), (5.4, 0.07, 0.2)), 79),
        ["wood"] = new(static touch => StruckInstruments.Strike(touch, 0.001, 0.12, (1, 1, 0.11), (2.57, 0.35, 0.06), (4.3, 0.14, 0.04)), 67),
        ["drop"] = new(Noises.Drop),
        ["brush"] = new(Noises.Brush),
        ["shaker"] = new(static touch => Noises.Brush(touch with { Pitch = 6500, Seconds = 0.09 })),
    };
}
