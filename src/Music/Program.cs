// Plays the scores and writes each of their tracks as a sound of the game. It is run by hand after a score has changed:
// the sounds lie in the repository, so that building the game needs neither this program nor oggenc.

using Kestova.Music;

if (args is not [var from, var to])
{
    Console.Error.WriteLine("Usage: Music SCORES-FOLDER SOUNDS-FOLDER");
    return 2;
}

try
{
    foreach (var score in Directory.EnumerateFiles(from, "*.txt").Order())
        foreach (var (track, recording) in Score.Read(score).AsParallel().AsOrdered().Select(static track => (track, Studio.Record(track))))
        {
            var size = OggFile.Write(recording, track.IsMono, Path.Combine(to, $"{track.Name}.ogg"));
            Console.WriteLine(
                $"{track.Name,-20}{recording.Seconds,8:0.00} s{size / 1024.0,8:0.0} KB"
                + $"{Loudness.Of(recording),8:0.0} LUFS{Loudness.Decibels(recording.Peak),8:0.0} dB");
        }

    return 0;
}
catch (Exception exception) when (exception is InvalidDataException or IOException)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
