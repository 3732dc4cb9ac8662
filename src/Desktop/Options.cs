/*
 * Turns the command line into an immutable record that the startup code reads. Read eats the words
 * from the front and hands each name with its value to With, which returns a changed copy, so a
 * repeated option keeps its last value. Numbers go through SizeFrom and NumberFrom, and whatever
 * can't be understood ends in an ArgumentException.
 */
using System.Globalization;
using System.Numerics;

namespace Kestova.Desktop;

/// <summary>The command-line options.</summary>
sealed record Options
{
    public const string Help = """
        Cobble Ford, a merge puzzle game.

          cobbleford://...   start the game through this deep link, or hand it to the game that is running
          --data FOLDER      keep the player's data there
          --services FILE    read the addresses, keys and folders of outside services from this JSON file
          --link ADDRESS     hand a deep link, such as the end of a sign-in, to the game that is running
          --qa               show the testers' tools
          --size WxH         open the window in this size, such as 540x960
          --frames N         end after that many frames
          --screenshot FILE  save the last frame as a PNG
          --help             show this text
        """;

    public string? Data { get; init; }

    public string? StartLink { get; init; }

    public string? Services { get; init; }

    public string? Link { get; init; }

    public Vector2? Size { get; init; }

    public int Frames { get; init; } = int.MaxValue;

    public string? Screenshot { get; init; }

    public bool WantsQa { get; init; }

    public bool WantsHelp { get; init; }

    /// <exception cref="ArgumentException">Something can't be understood; the message says what.</exception>
    public static Options Read(ReadOnlySpan<string> words)
    {
        var options = new Options();
        while (words is [var name, .. var rest])
        {
            // Words after this one go unread: "--help --bogus" shows the help, while "--bogus
            // --help" throws.
            if (name == "--help") return options with { WantsHelp = true };
            if (name == "--qa" || name.StartsWith("cobbleford://", StringComparison.OrdinalIgnoreCase))
            {
                options = name == "--qa" ? options with { WantsQa = true } : options with { StartLink = name };
                words = rest;
                continue;
            }

            // Tested before the value, so that a mistyped last word is reported as unknown and not
            // as lacking a value.
            if (name is not ("--data" or "--services" or "--link" or "--size" or "--frames" or "--screenshot"))
                throw new ArgumentException($"'{name}' is no option of this game; --help lists them.");
            // The value is taken unseen: "--data --qa" names a folder "--qa".
            if (rest is not [var value, ..]) throw new ArgumentException($"{name} needs a value; --help shows which.");
            options = options.With(name, value);
            words = rest[1..];
        }

        return options;
    }

    /// <summary>
    /// A name that Read lets through but that has no arm here would end up as Screenshot.
    /// </summary>
    Options With(string name, string value) => name switch
    {
        "--data" => this with { Data = value },
        "--services" => this with { Services = value },
        "--link" => this with { Link = value },
        "--size" => this with { Size = SizeFrom(value) },
        "--frames" => this with { Frames = NumberFrom(value) ?? throw new ArgumentException($"--frames takes a whole number from 1 up, not '{value}'.") },
        _ => this with { Screenshot = value },
    };

    /// <summary>
    /// "540x960" splits into two parts; "540X960" gives one and "1x2x3" three, so both are refused,
    /// as is a side of 0 or above 16384.
    /// </summary>
    static Vector2 SizeFrom(string value)
    {
        if (value.Split('x') is [var width, var height]
            && NumberFrom(width) is { } x && NumberFrom(height) is { } y
            && x <= 16384 && y <= 16384)
        {
            return new(x, y);
        }

        throw new ArgumentException($"--size takes a width and a height such as 540x960, not '{value}'.");
    }

    /// <summary>
    /// Takes digits only: a sign, a space, 0 or a number beyond int, such as 3000000000, gives
    /// null.
    /// </summary>
    static int? NumberFrom(string value) =>
        int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number > 0 ? number : null;
}
