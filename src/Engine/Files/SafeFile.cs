using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Kestova.Engine;

/// <summary>
/// A file that is written atomically. The previous version is kept as a backup, and an unreadable file is renamed instead of
/// overwritten.
/// </summary>
public sealed partial class SafeFile : IDisposable
{
    readonly string folder;
    readonly string current;
    readonly string previous;
    readonly string next;
    readonly string lockFile;
    FileStream owner;

    public SafeFile(string folder, string name)
    {
        this.folder = folder;
        current = Path.Combine(folder, name);
        previous = current + ".previous";
        next = current + ".next";

        // Without the lock, two running instances would overwrite each other's progress.
        lockFile = current + ".lock";
        owner = TakeLock();
    }

    /// <summary>Null unless reading has met a damaged version.</summary>
    public Recovery? Recovery { get; private set; }

    /// <summary>Reads the newest version that parses; null when there is none.</summary>
    /// <param name="parse">Throws <see cref="InvalidDataException"/> for damaged content.</param>
    public T? Read<T>(Func<byte[], T> parse) where T : class
    {
        var content = Read(current, parse) ?? Read(previous, parse);
        if (Recovery is not null && content is not null) Recovery = new(File.GetLastWriteTimeUtc(previous));
        return content;
    }

    /// <summary>Replaces the content atomically. It is on disk when this returns; if this throws, the old content is intact.</summary>
    public void Write(ReadOnlySpan<byte> content)
    {
        // Somebody may have cleared the folder away while the program runs, and another instance may have made it anew.
        Directory.CreateDirectory(folder);
        if (File.GetLastWriteTimeUtc(lockFile) != File.GetLastWriteTimeUtc(owner.SafeFileHandle)) RenewLock();
        using (var stream = new FileStream(next, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }

        // Between these two lines there is no current version; reading falls back on the previous one, which is the last that was complete.
        if (File.Exists(current)) File.Move(current, previous, overwrite: true);
        File.Move(next, current, overwrite: true);
        FlushNames();
    }

    public void Dispose() => owner.Dispose();

    void RenewLock()
    {
        var lost = owner;
        owner = TakeLock();
        lost.Dispose();
    }

    FileStream TakeLock()
    {
        try
        {
            return Guard(() => new FileStream(lockFile, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (UnusableFolderException exception) when (exception.InnerException is IOException reason && IsSharingViolation(reason))
        {
            throw new UnusableFolderException(folder, reason, $"The game is already running with the data in {folder}. Close it first.")
            {
                IsInUse = true,
            };
        }
    }

    /// <summary>The codes are ERROR_SHARING_VIOLATION on Windows and EWOULDBLOCK elsewhere.</summary>
    static bool IsSharingViolation(IOException exception) =>
        exception.HResult == (OperatingSystem.IsWindows() ? unchecked((int)0x80070020) : OperatingSystem.IsLinux() ? 11 : 35);

    T? Read<T>(string file, Func<byte[], T> parse) where T : class
    {
        if (!File.Exists(file)) return null;
        var content = Guard(() => File.ReadAllBytes(file));
        try
        {
            return parse(content);
        }
        catch (InvalidDataException exception)
        {
            var aside = Guard(() => SetAside(file));
            Recovery = new(RestoredFrom: null);
            Log.Error($"{file} is damaged. It is kept as {aside}, and the game goes on with the version before it, if there is one", exception);
            return null;
        }
    }

    static string SetAside(string file)
    {
        var number = 1;
        while (File.Exists($"{file}.damaged-{number}")) number++;
        File.Move(file, $"{file}.damaged-{number}");
        return $"{file}.damaged-{number}";
    }

    /// <summary>Fails instead of continuing without a temporarily inaccessible file, which would be overwritten later.</summary>
    T Guard<T>(Func<T> action)
    {
        try
        {
            return action();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new UnusableFolderException(folder, exception);
        }
    }

    /// <summary>On Unix a rename survives a power cut only if the directory is flushed too.</summary>
    void FlushNames()
    {
        if (OperatingSystem.IsWindows()) return;
        using var handle = new SafeFileHandle(OpenFolder(folder, 0), ownsHandle: true);
        if (!handle.IsInvalid) RandomAccess.FlushToDisk(handle);
    }

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int OpenFolder(string folder, int readOnly);
}
