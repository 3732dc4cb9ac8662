using System.Runtime.InteropServices;

namespace Kestova.Engine;

/// <summary>Keeps the program from hoarding the memory that pictures and others have given back.</summary>
static class SystemMemory
{
    /// <summary>The allocator's name for the size from which a block is a loan of its own.</summary>
    const int LoanThreshold = -3;

    /// <summary>The allocator's name for the number of heaps that threads share.</summary>
    const int Heaps = -8;

    /// <summary>In bytes; an item of the board takes about as much.</summary>
    const int Picture = 1 << 16;

    /// <summary>
    /// Left alone, the allocator raises that size with each picture, and a hundred megabytes are lost in an hour. It also
    /// gives each thread a heap, unless it is told otherwise before the window brings its threads.
    /// </summary>
    public static void BeFrugal() => Ask(static () => SetOption(LoanThreshold, Picture) + SetOption(Heaps, 1));

    /// <summary>Leaves the program only what it uses. That takes more than a frame, so nothing should be moving under a finger.</summary>
    public static void GiveBack()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Ask(static () => Trim(0));
    }

    static void Ask(Func<int> question)
    {
        // Other systems' allocators have no such habit.
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            question();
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
