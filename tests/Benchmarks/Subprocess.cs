using System.Diagnostics;
using System.Globalization;

namespace Kestova.Benchmarks;

/// <summary>Runs this program anew for one measurement, so that none finds what another has loaded or left behind.</summary>
static class Subprocess
{
    /// <summary>Returns the numbers that the new process passed to <see cref="Say"/>.</summary>
    public static double[] Run(string[] arguments, int patienceMinutes = 4) =>
        [.. Lines(arguments, patienceMinutes).Select(static number => double.Parse(number, CultureInfo.InvariantCulture))];

    /// <summary>Returns what the new process printed.</summary>
    public static string[] Lines(string[] arguments, int patienceMinutes = 4)
    {
        var option = arguments[0];
        using var program = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true })!;
        if (!program.WaitForExit(TimeSpan.FromMinutes(patienceMinutes)))
        {
            program.Kill(entireProcessTree: true);
            throw new TimeoutException($"The measurement {option} didn't end within {patienceMinutes} minutes.");
        }

        if (program.ExitCode != 0) throw new InvalidOperationException($"The measurement {option} ended with {program.ExitCode}.");
        return program.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
    }

    public static void Say(params double[] numbers)
    {
        foreach (var number in numbers) Console.WriteLine(number.ToString(CultureInfo.InvariantCulture));
    }
}
