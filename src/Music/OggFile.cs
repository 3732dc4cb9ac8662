/*
 * Streams a recording as raw 16-bit samples into the standard input of an oggenc process, which
 * writes the file itself, and then judges success by the exit code.
 */
using System.Diagnostics;

namespace Kestova.Music;

/// <summary>Encodes a recording with oggenc, from the package vorbis-tools.</summary>
static class OggFile
{
    const string Quality = "4";

    /// <returns>The size of the file in bytes.</returns>
    public static long Write(Recording recording, bool isMono, string file)
    {
        // A fixed serial number makes the output reproducible.
        string[] arguments =
        [
            "--quiet",
            "--raw", "--raw-rate", $"{Recording.Rate}", "--raw-chan", isMono ? "1" : "2",
            "--serial", "1",
            "--quality", Quality,
            "--output", file,
            "-",
        ];
        var start = new ProcessStartInfo("oggenc", arguments) { RedirectStandardInput = true };
        using var encoder = Start(start);
        // This block has to end before WaitForExit: disposing the writer flushes the last samples
        // and closes the pipe, and without that end of input oggenc would wait for more while this
        // method waits for oggenc.
        using (var samples = new BinaryWriter(new BufferedStream(encoder.StandardInput.BaseStream)))
        {
            for (var i = 0; i < recording.Length; i++)
            {
                // Stereo samples alternate left and right; mono takes the mean, so 0.8 and 0.4
                // become 0.6.
                samples.Write(Round(isMono ? (recording.Left[i] + recording.Right[i]) / 2 : recording.Left[i]));
                if (!isMono) samples.Write(Round(recording.Right[i]));
            }
        }

        encoder.WaitForExit();
        return encoder.ExitCode == 0 ? new FileInfo(file).Length : throw new IOException($"oggenc could not write '{file}'.");
    }

    static Process Start(ProcessStartInfo start)
    {
        try
        {
            return Process.Start(start)!;
        }
        catch (System.ComponentModel.Win32Exception)
        {
            throw new IOException("The sounds are encoded by oggenc, which was not found. Install vorbis-tools.");
        }
    }

    /// <summary>
    /// Clamping keeps loud peaks within a short: 1.2 becomes 32767 and -1.2 becomes -32767.
    /// </summary>
    static short Round(double sample) => (short)Math.Round(Math.Clamp(sample, -1, 1) * short.MaxValue);
}
