using System.Runtime.InteropServices;
using Kestova.Engine;

namespace Kestova.Desktop;

/// <summary>The files that the program was installed with.</summary>
static class Installation
{
    static readonly string[] libraries = ["SDL3", "libSkiaSharp", "libHarfBuzzSharp"];

    /// <summary>Finds what would leave the window empty or end the game without a word.</summary>
    /// <returns>What to tell the player; null if nothing is missing.</returns>
    public static string? FindFault(string content)
    {
        // Most copies are made in alphabetical order, so one that was broken off lacks the last folder.
        var lastFolder = Path.Combine(content, "values");
        if (!Directory.Exists(lastFolder)) return $"The folder {lastFolder} is missing. Please install the game again.";
        return Array.Find(libraries, static library => !CanLoad(library)) is { } broken
            ? $"The library {broken}, or one that it needs, is missing or damaged. Please install the game again; log.txt has the details."
            : null;
    }

    /// <summary>The game needs each of them before its first frame, so loading them here takes no longer.</summary>
    static bool CanLoad(string library)
    {
        try
        {
            NativeLibrary.Load(library, typeof(Installation).Assembly, null);
            return true;
        }
        catch (Exception exception) when (exception is DllNotFoundException or BadImageFormatException)
        {
            // Tells whether the library itself is missing or damaged, or one of the system's that it needs.
            Log.Warning(exception.Message.TrimEnd());
            return false;
        }
    }
}
