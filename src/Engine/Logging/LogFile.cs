using System.Text;

namespace Kestova.Engine;

/// <summary>
/// Keeps the log in a file, from one run to the next. When the file has grown long it becomes the previous one, and the
/// one before that goes.
/// </summary>
public sealed class LogFile : IDisposable
{
    readonly Lock oneAtATime = new();
    readonly string file;
    readonly TimeProvider time;
    readonly long longest;
    StreamWriter? writer;

    /// <param name="longest">So many bytes make a file long.</param>
    public LogFile(string folder, TimeProvider time, long longest = 1_000_000)
    {
        file = Path.Combine(folder, "log.txt");
        this.time = time;
        this.longest = longest;
        Log.Written += Write;
    }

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

    /// <summary>Every line goes to the disk at once, since the last one before a crash matters most.</summary>
    StreamWriter Open() => new(new FileStream(file, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete), new UTF8Encoding(false)) { AutoFlush = true };
}
