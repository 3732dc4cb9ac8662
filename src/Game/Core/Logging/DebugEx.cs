/*
 * Writes log lines to Engine.Log, each prefixed with its module, and holds back messages and
 * warnings of modules that are switched off in moduleLogStates. The level is not tested here but
 * handed to Engine.Log as its minimum. SetDebugParams stores a level and a comma-separated list of
 * disabled modules, and CheckInitialized applies them once, until ResetAll clears the flag.
 */
using System.Globalization;

namespace Kestova.Game.Core;

/// <summary>The game's logging facade: every line names its module.</summary>
public static class DebugEx
{
    const string DEBUG_EX_LEVEL = "DEBUG_EX_LEVEL";
    const string DEBUG_EX_DISABLED = "DEBUG_EX_DISABLED";

    static readonly Dictionary<LogModule, bool> moduleLogStates = Enum.GetValues<LogModule>().ToDictionary(static module => module, static _ => true);
    static bool initialized;

    public static LogLevelEx currentLogLevel { get; private set; } = LogLevelEx.All;

    public static void Log(LogModule module, string message)
    {
        if (GetModuleLogging(module)) Engine.Log.Info(Prefixed(module, message));
    }

    /// <summary>
    /// The text is filled in before Log looks at the module, so the arguments are formatted even
    /// when the line is then dropped.
    /// </summary>
    public static void LogFormat(LogModule module, string format, params object?[] args) => Log(module, Filled(format, args));

    public static void LogWarning(LogModule module, string message)
    {
        if (GetModuleLogging(module)) Engine.Log.Warning(Prefixed(module, message));
    }

    public static void LogWarningFormat(LogModule module, string format, params object?[] args) => LogWarning(module, Filled(format, args));

    /// <summary>Errors are written even for a disabled module, since crash reports need them.</summary>
    public static void LogError(LogModule module, string message) => Engine.Log.Error(Prefixed(module, message));

    public static void LogException(LogModule module, string message) => Engine.Log.Error(new ExceptionCustom(Prefixed(module, message), ""));

    /// <summary>
    /// Passes on the message alone. Where the type and stack trace matter, give error.ToString() to
    /// the other overload, as CheckInitialized does.
    /// </summary>
    public static void LogException(LogModule module, Exception error) => LogException(module, error.Message);

    /// <summary>Applies the stored log settings. Called at start-up as soon as the store is available.</summary>
    public static void CheckInitialized()
    {
        // The flag is set only after everything was applied, so a store that throws leaves it
        // false and the next call tries again.
        if (initialized) return;
        try
        {
            GetDebugParamsFromSave(out var level, out var disabled);
            if (Known<LogLevelEx>(level) is { } stored) UpdateLogLevel(stored);
            foreach (var name in disabled.Split(','))
            {
                // Names that Known rejects are skipped. The list can only switch modules off;
                // those it doesn't name keep their state.
                if (Known<LogModule>(name) is { } module) UpdateModuleLogging(module, false);
            }

            initialized = true;
        }
        catch (Exception exception)
        {
            LogException(LogModule.DebugQA, exception.ToString());
        }
    }

    /// <summary>Sets the global log level for the rest of the run.</summary>
    public static void UpdateLogLevel(LogLevelEx level)
    {
        currentLogLevel = level;
        // All has no arm of its own and falls through to Info, the same as an undefined value
        // would. None sets no minimum level.
        Engine.Log.MinimumLevel = level switch
        {
            LogLevelEx.None => null,
            LogLevelEx.Error => LogLevel.Error,
            LogLevelEx.Warning => LogLevel.Warning,
            _ => LogLevel.Info,
        };
    }

    public static void UpdateModuleLogging(LogModule module, bool isEnabled) => moduleLogStates[module] = isEnabled;

    public static void SetAllLogging(bool isEnabled)
    {
        foreach (var module in Enum.GetValues<LogModule>()) moduleLogStates[module] = isEnabled;
    }

    /// <summary>
    /// Relies on the entry that the initializer makes for each defined module; an undefined value
    /// throws KeyNotFoundException.
    /// </summary>
    public static bool GetModuleLogging(LogModule module) => moduleLogStates[module];

    /// <summary>Stores the settings for the next start.</summary>
    public static void SetDebugParams(string logLevel, string disabledModules)
    {
        // Changes nothing in the running log: the values take effect when CheckInitialized next
        // reads them.
        DataStorage.SetString(DEBUG_EX_LEVEL, logLevel, false);
        DataStorage.SetString(DEBUG_EX_DISABLED, disabledModules, false);
    }

    public static void GetDebugParamsFromSave(out string logLevel, out string disabledModules)
    {
        logLevel = DataStorage.GetString(DEBUG_EX_LEVEL, false, "");
        disabledModules = DataStorage.GetString(DEBUG_EX_DISABLED, false, "");
    }

    /// <summary>Restores the initial state. A restart inside the process keeps the log settings.</summary>
    internal static void ResetAll()
    {
        SetAllLogging(true);
        UpdateLogLevel(LogLevelEx.All);
        initialized = false;
    }

    static string Prefixed(LogModule module, string message) => $"[{module}] {message}";

    /// <summary>A broken format string is logged as it is instead of throwing.</summary>
    static string Filled(string format, object?[] args)
    {
        try
        {
            // The invariant culture keeps numbers and dates alike on all devices, so 1.5 is never
            // written as 1,5.
            return string.Format(CultureInfo.InvariantCulture, format, args);
        }
        catch (FormatException)
        {
            // With the format "{1}" and the single argument a, the line becomes "{1} (a)".
            return $"{format} ({string.Join(", ", args)})";
        }
    }

    /// <summary>
    /// TryParse also accepts numbers, so IsDefined has to refuse "99", while "3" still gives
    /// LogLevelEx.All. Case and surrounding spaces don't matter.
    /// </summary>
    static T? Known<T>(string name) where T : struct, Enum =>
        Enum.TryParse<T>(name.Trim(), ignoreCase: true, out var value) && Enum.IsDefined(value) ? value : null;
}
