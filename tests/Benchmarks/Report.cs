using System.Globalization;

namespace Kestova.Benchmarks;

/// <summary>A measurement with its baseline and the allowed ratio between them.</summary>
sealed record Comparison(string What, double Ours, double Theirs, string Unit, double Limit)
{
    public double Ratio => Ours / Theirs;
}

static class Report
{
    /// <summary>Returns 0 when everything is within its limit.</summary>
    public static int Print(IReadOnlyList<Comparison> comparisons)
    {
        Console.WriteLine($"{"",-48}{"ours",9}{"bare",9}     {"ratio",6} {"limit",6}");
        foreach (var one in comparisons)
        {
            var verdict = one.Ratio <= one.Limit ? "" : "  too much";
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{one.What,-48}{one.Ours,9:0.00}{one.Theirs,9:0.00} {one.Unit,-3} {one.Ratio,6:0.00} {one.Limit,6:0.00}{verdict}"));
        }

        return comparisons.All(static one => one.Ratio <= one.Limit) ? 0 : 1;
    }

    public static double Median(IEnumerable<double> values)
    {
        var sorted = values.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}
