/*
 * Shows and removes desktop notifications by calling the native SDL library directly. Show returns
 * the handle that Remove takes later.
 */
using System.Runtime.InteropServices;
using SDL;

namespace Kestova.Engine;

/// <summary>SDL's functions for notifications, which its C# binding doesn't declare yet.</summary>
static unsafe class DesktopNotifications
{
    const string Library = "SDL3";

    public static uint? Show(string title, string message, SDL_Surface* icon)
    {
        fixed (byte* titleBytes = Utf8(title), messageBytes = Utf8(message))
        {
            // SDL reports failure as handle 0, which becomes null after a warning.
            if (ShowNotification(titleBytes, messageBytes, icon, null, 0) is not 0 and var handle) return handle;
        }

        Log.Warning($"The desktop doesn't show the notification '{title}': {SDL3.SDL_GetError()}");
        return null;
    }

    /// <summary>
    /// The native bool is one byte, whereas .NET would read four by default.
    /// </summary>
    [DllImport(Library, EntryPoint = "SDL_RemoveNotification")]
    [return: MarshalAs(UnmanagedType.U1)]
    public static extern bool Remove(uint handle);

    [DllImport(Library, EntryPoint = "SDL_ShowNotification")]
    static extern uint ShowNotification(byte* title, byte* message, SDL_Surface* image, void* actions, int actionCount);

    /// <summary>
    /// C strings end at a zero byte, which also keeps the array from being empty, so its fixed
    /// pointer isn't null.
    /// </summary>
    static byte[] Utf8(string text) => System.Text.Encoding.UTF8.GetBytes(text + '\0');
}
