namespace Kestova.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>A log entry: its level, its text and its exception, if any.</summary>
public readonly record struct LogLine(LogLevel Level, string Text, Exception? Exception)
{
    /// <summary>Whether the program asked for something that it should have come with. Tests treat that as a failure.</summary>
    public bool IsAboutMissingContent { get; init; }

    /// <summary>The line with secrets masked and line breaks made harmless, so that it can't forge other entries.</summary>
    public override string ToString()
    {
        var text = Exception is null ? Text : Exception.Message == Text ? Exception.ToString() : $"{Text}: {Exception}";
        return Secrets.Hide(text).ReplaceLineEndings(Environment.NewLine + "    ");
    }
}

/// <summary>The central log. It is thread-safe and never throws.</summary>
public static class Log
{
    /// <summary>Raised for every entry at or above the minimum level, on the thread that wrote it.</summary>
    public static event Action<LogLine>? Written;

    /// <summary>The minimum level that is logged; null turns logging off.</summary>
    public static LogLevel? MinimumLevel { get; set; } = LogLevel.Info;

    public static void Info(string text) => Write(new(LogLevel.Info, text, null));

    public static void Warning(string text) => Write(new(LogLevel.Warning, text, null));

    /// <summary>Warns that something that the program should have come with is missing, and that a stand-in is used.</summary>
    public static void MissingContent(string text) => Write(new(LogLevel.Warning, text, null) { IsAboutMissingContent = true });

    public static void Error(string text) => Write(new(LogLevel.Error, text, null));

    /// <summary>Logs a caught exception. The text should say what failed and what happens instead.</summary>
    public static void Error(string text, Exception exception) => Write(new(LogLevel.Error, text, exception));

    /// <summary>Reports an unexpected state that was described by an exception but never thrown.</summary>
    public static void Error(Exception exception) => Error(exception.Message, exception);

    /// <summary>Runs a callback, if there is one, and logs an exception instead of passing it on.</summary>
    /// <param name="where">The callback's owner; converted to a string only on failure.</param>
    public static void Guard(Action? action, object where)
    {
        try
        {
            action?.Invoke();
        }
        catch (Exception exception)
        {
            Error($"{where} failed", exception);
        }
    }

    static void Write(LogLine line)
    {
        if (MinimumLevel is not { } least || line.Level < least) return;
        foreach (var reader in Delegate.EnumerateInvocationList(Written))
        {
            try
            {
                reader(line);
            }
            catch (Exception broken)
            {
                Console.Error.WriteLine($"A reader of the log failed: {broken.Message}");
            }
        }
    }
}
