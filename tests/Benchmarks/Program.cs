using Kestova.Benchmarks;
using Kestova.Engine;
using SDL;

// An error logged during a measurement invalidates it.
Log.Written += static line =>
{
    if (line.Level is not LogLevel.Error) return;
    Console.Error.WriteLine(line);
    Environment.Exit(1);
};

// Mixes the sound as loudspeakers would, also where there are none.
SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");

switch (args)
{
    case []:
        return Report.Print([.. StartCost.Measure(), .. IdleCost.Measure(), .. FrameCost.Measure()]);

    case [ChatScroll.Option]:
        return Report.Print([.. ChatScroll.Measure()]);

    case [ScreenLeaks.Option]:
        return Report.Print([.. ScreenLeaks.Measure()]);

    case [ChatLoad.Option]:
        return Report.Print([.. ChatLoad.Measure()]);

    case [AlbumScroll.Option]:
        return Report.Print([.. AlbumScroll.Measure()]);

    case ["--hour"]:
        return Report.Print([.. LongPlay.Measure(LongPlay.FastHour)]);

    // The same with every frame that a player would see, which takes a real hour.
    case ["--real-hour"]:
        return Report.Print([.. LongPlay.Measure(LongPlay.RealHour)]);

    // The rest is what the measurements run as processes of their own.
    case [StartCost.EmptyWindow]:
        StartCost.ShowEmptyWindow();
        return 0;

    case [IdleCost.Option]:
        IdleCost.Play();
        return 0;

    case [StartCost.WholeGame]:
        StartCost.ShowGame();
        return 0;

    case [LongPlay.FastHour]:
        LongPlay.Play(frame: 1 / 3d);
        return 0;

    case [LongPlay.RealHour]:
        LongPlay.Play(frame: 1 / 60d);
        return 0;

    default:
        Console.Error.WriteLine("Usage: Benchmarks [--leaks | --album-scroll | --chat | --chat-scroll | --hour | --real-hour]; all but the first two need a screen, the hours also xdotool.");
        return 2;
}
