using System.Runtime.InteropServices;

namespace Kestova.Desktop;

/// <summary>The terminal or script that started the program, if there is one.</summary>
static class Terminal
{
    const int ParentProcess = -1;

    /// <summary>The error of Windows when the program has a console already.</summary>
    const int AccessDenied = 5;

    /// <summary>
    /// Windows opens no console for the game, so that none stands beside its window. This connects it to the one it was started from.
    /// </summary>
    /// <returns>False when the game was started from an icon, so that nobody reads what it prints.</returns>
    public static bool TryAttach()
    {
        if (OperatingSystem.IsWindows()) return AttachConsole(ParentProcess) || Marshal.GetLastPInvokeError() == AccessDenied;

        // A script may run the game on a virtual screen, where a message box would wait for ever. Only a desktop sets this variable.
        var isOnDesktop = Environment.GetEnvironmentVariable("XDG_CURRENT_DESKTOP") is not null;
        return !isOnDesktop || !Console.IsInputRedirected || !Console.IsErrorRedirected;
    }

    [DllImport("kernel32", SetLastError = true)]
    static extern bool AttachConsole(int process);
}
