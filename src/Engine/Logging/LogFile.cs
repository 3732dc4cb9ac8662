using System.Text;

namespace Kestova.Engine;

/// <summary>Appends the log to a file and rotates it when it gets large, keeping one previous file.</summary>
public sealed class LogFile : IDisposable
{
    readonly Lock oneAtATime = new();
    readonly string file;
    readonly TimeProvider time;
    readonly long longest;
    StreamWriter? writer;

    /// <param name="longest">The size in bytes at which the file is rotated.</param>
    public LogFile(string folder, TimeProvider time, long longest = 1_000_000)
    {
        file = PathIn(folder);
        this.time = time;
        this.longest = longest;
        Log.Written += Write;
    }

    public static string PathIn(string folder) => Path.Combine(folder, "log.txt");

    public void Dispose()
    {
        Log.Written -= Write;
        lock (oneAtATime) writer?.Dispose();
    }

    void Write(LogLine line)
    {
        lock (oneAtATime)
        {
            writer ??= Open();
            writer.WriteLine($"{time.GetUtcNow():u} {line.Level,-7} {line}");
            if (writer.BaseStream.Length < longest) return;
            writer.Dispose();
            writer = null;
            File.Move(file, Path.ChangeExtension(file, ".previous.txt"), overwrite: true);
        }
    }

    /// <summary>
    /// Every line goes to the disk at once, since the last one before a crash matters most. The stream has no buffer, as closing it would
    /// try again what a full disk has refused.
    /// </summary>
    StreamWriter Open()
    {
        var stream = new FileStream(file, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
        return new(stream, new UTF8Encoding(false)) { AutoFlush = true };
    }
}
