using System.Globalization;

namespace Kestova.SimulatedPlayer;

/// <summary>Compares each write to the disk with the game's state at the end of the frame: a killed game must never find half an action.</summary>
sealed class SaveWatch
{
    readonly Stage stage;
    readonly string file;
    readonly Action<string> complain;
    DateTime lastWrite;

    public SaveWatch(HeadlessHost host, Action<string> complain)
    {
        (stage, file, this.complain) = (host.Stage, Path.Combine(host.Stage.Folders.Data, "settings.txt"), complain);
        host.FrameEnded += Compare;

        // A pause is saved between two frames.
        stage.Application.Paused += _ => Accept();
        Accept();
    }

    void Accept() => lastWrite = File.GetLastWriteTimeUtc(file);

    void Compare()
    {
        var write = File.GetLastWriteTimeUtc(file);
        if (write == lastWrite) return;
        lastWrite = write;
        var torn = File.ReadLines(file).Select(static line => line.Split('\t')).Where(IsOutdated).Select(static entry => entry[0]).ToArray();
        if (torn.Length > 0) complain($"The disk has the state in the middle of a frame. {string.Join(", ", torn)} changed after it.");
    }

    /// <summary>Texts that need escapes in the file aren't compared.</summary>
    bool IsOutdated(string[] entry) => entry switch
    {
        [var key, "int", var value] => stage.Settings.GetInt(key).ToString(CultureInfo.InvariantCulture) != value,
        [var key, "float", var value] => stage.Settings.GetFloat(key).ToString(CultureInfo.InvariantCulture) != value,
        [var key, "text", var value] => !value.Contains('~') && stage.Settings.GetString(key) != value,
        _ => false,
    };
}
