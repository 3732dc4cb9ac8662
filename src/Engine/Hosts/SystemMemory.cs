using System.Runtime.InteropServices;

namespace Kestova.Engine;

/// <summary>Tunes the native allocator so that freed memory returns to the operating system.</summary>
static class SystemMemory
{
    /// <summary>glibc's M_MMAP_THRESHOLD: blocks from this size on are mapped separately.</summary>
    const int MmapThreshold = -3;

    /// <summary>glibc's M_ARENA_MAX.</summary>
    const int MaxArenas = -8;

    /// <summary>In bytes. Mapping each smaller image anew would double the time of many frames; a higher threshold wastes memory.</summary>
    const int LargeImageBytes = 1 << 19;

    /// <summary>
    /// By default glibc raises the mmap threshold with each freed image, which wastes 100 MB in an hour, and gives each thread
    /// an arena. Must run before the window starts its threads.
    /// </summary>
    public static void ConfigureAllocator() => CallAllocator(static () => SetOption(MmapThreshold, LargeImageBytes) + SetOption(MaxArenas, 1));

    /// <summary>
    /// Runs a compacting collection and trims the native heap. It takes longer than a frame, so don't call it during a drag.
    /// </summary>
    public static void ReleaseUnused()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        CallAllocator(static () => Trim(0));
    }

    static void CallAllocator(Func<int> call)
    {
        // Only glibc needs this.
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            call();
        }
        catch (Exception exception) when (exception is EntryPointNotFoundException or DllNotFoundException)
        {
            // Not every Linux has this allocator.
        }
    }

    [DllImport("libc", EntryPoint = "mallopt")]
    static extern int SetOption(int option, int value);

    [DllImport("libc", EntryPoint = "malloc_trim")]
    static extern int Trim(nuint left);
}
