using System.Runtime.InteropServices;

namespace Kestova.Engine;

/// <summary>Keeps the system from hoarding the memory that pictures have given back.</summary>
static class SystemMemory
{
    /// <summary>The allocator's name for the size from which a block is a loan of its own.</summary>
    const int LoanThreshold = -3;

    const int LargePicture = 1 << 20;

    /// <summary>Left alone, the allocator raises that size with each picture, and sixty megabytes are lost in an hour.</summary>
    public static void ReturnPictures()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = SetOption(LoanThreshold, LargePicture);
        }
        catch (Exception exception) when (exception is EntryPointNotFoundException or DllNotFoundException)
        {
            // Other allocators have no such habit.
        }
    }

    [DllImport("libc", EntryPoint = "mallopt")]
    static extern int SetOption(int option, int value);
}
