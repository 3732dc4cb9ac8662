using System.Runtime.InteropServices;

namespace Kestova.Engine;

/// <summary>ALSA prints several lines for each device that it can't open. <see cref="AudioOutput"/> says the same in one.</summary>
static unsafe class AlsaMessages
{
    public static void Silence()
    {
        if (!NativeLibrary.TryLoad("libasound.so.2", out var alsa)) return;
        if (!NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler)) return;
        ((delegate* unmanaged<delegate* unmanaged<void>, int>)setHandler)(&Skip);
    }

    /// <summary>It reads none of its arguments, so it needn't declare them.</summary>
    [UnmanagedCallersOnly]
    static void Skip()
    {
    }
}
