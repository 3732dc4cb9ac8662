namespace Kestova.SimulatedPlayer;

/// <summary>
/// Collects what the game only logs and plays on after: errors, and missing pictures, texts and default values. A test or a Gallery
/// scene fails on each that it doesn't expect.
/// </summary>
public sealed class Faults : IDisposable
{
    readonly List<LogLine> found = [];
    readonly List<string> expected = [];
    readonly List<string> allowed = [];
    int errorsSeen;

    public Faults() => Log.Written += Note;

    /// <summary>Allows the faults whose text contains this, earlier and later ones, and demands at least one.</summary>
    public void Expect(string text)
    {
        Allow(text);
        expected.Add(text);
    }

    /// <summary>The same without the demand, for a table in which only some rows provoke the fault.</summary>
    public void Allow(string text) => allowed.Add(text);

    /// <summary>Leaves the errors so far to a caller who examines them itself.</summary>
    public void AcceptErrors()
    {
        lock (found) errorsSeen = found.Count;
    }

    /// <summary>Each unexpected fault, and each expected one that didn't happen.</summary>
    public string[] Check()
    {
        lock (found)
        {
            var unexpected = found.Where((line, index) => !(index < errorsSeen && line.Level == LogLevel.Error) && !allowed.Exists(text => Says(line, text)));
            var absent = expected.Where(text => !found.Exists(line => Says(line, text)));
            return [.. unexpected.Select(static line => $"Logged: {line}").Distinct(), .. absent.Select(static text => $"Expected, but not logged: {text}")];
        }
    }

    public void Dispose() => Log.Written -= Note;

    static bool Says(LogLine line, string text) => $"{line.Text} {line.Exception?.Message}".Contains(text, StringComparison.Ordinal);

    void Note(LogLine line)
    {
        if (line.Level != LogLevel.Error && !line.IsAboutMissingContent) return;
        lock (found) found.Add(line);
    }
}
