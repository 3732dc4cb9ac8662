using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>
/// Xlib ends the process when a request fails, as the one for an OpenGL context does where libGL has no driver. Until this is
/// disposed, such a request only fails.
/// </summary>
readonly unsafe struct X11Errors(nint previousHandler) : IDisposable
{
    public static bool IsX11 => SDL_GetCurrentVideoDriver() == "x11";

    public static X11Errors Ignore() => new(IsX11 ? SetHandler((nint)(delegate* unmanaged<nint, nint, int>)&Skip) : 0);

    public void Dispose()
    {
        if (IsX11) SetHandler(previousHandler);
    }

    [UnmanagedCallersOnly]
    static int Skip(nint display, nint error) => 0;

    [DllImport("libX11.so.6", EntryPoint = "XSetErrorHandler")]
    static extern nint SetHandler(nint handler);
}
