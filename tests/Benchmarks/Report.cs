using System.Globalization;

namespace Kestova.Benchmarks;

/// <summary>A measurement with its baseline and the allowed ratio between them.</summary>
sealed record Comparison(string What, double Ours, double Theirs, string Unit, double Limit)
{
    public double Ratio => Ours / Theirs;

    /// <summary>Lines that help to find the cause; printed when the limit is exceeded.</summary>
    public string[] Details { get; init; } = [];
}

static class Report
{
    /// <summary>Returns 0 when everything is within its limit.</summary>
    public static int Print(IReadOnlyList<Comparison> comparisons)
    {
        Console.WriteLine($"{"",-52}{"ours",9}{"against",9}     {"ratio",6} {"limit",6}");
        foreach (var one in comparisons)
        {
            var verdict = one.Ratio <= one.Limit ? "" : "  too much";
            Console.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"{one.What,-52}{one.Ours,9:0.00}{one.Theirs,9:0.00} {one.Unit,-3} {one.Ratio,6:0.00} {one.Limit,6:0.00}{verdict}"));
            if (one.Ratio <= one.Limit) continue;
            foreach (var line in one.Details) Console.WriteLine($"    {line}");
        }

        return comparisons.All(static one => one.Ratio <= one.Limit) ? 0 : 1;
    }

    public static double Median(IEnumerable<double> values)
    {
        var sorted = values.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}
