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

    case [PopupCost.Option]:
        return Report.Print([.. PopupCost.Measure()]);

    case ["--hour"]:
        return Report.Print([.. LongPlay.Measure(LongPlay.FastHour)]);

    // The same with every frame that a player would see, which takes a real hour.
    case ["--real-hour"]:
        return Report.Print([.. LongPlay.Measure(LongPlay.RealHour)]);

    // The rest is what the measurements run as processes of their own.
    case [LateGame.Option, var data]:
        LateGame.WriteSave(data);
        return 0;

    case [PopupCost.OneTour]:
        PopupCost.Play();
        return 0;

    case [StartCost.EmptyWindow]:
        StartCost.ShowEmptyWindow();
        return 0;

    case [IdleCost.Option, var data]:
        IdleCost.Play(data);
        return 0;

    case [StartCost.WholeGame, var data]:
        StartCost.ShowGame(data);
        return 0;

    case [LongPlay.FastHour, var data]:
        LongPlay.Play(data, frame: 1 / 3d);
        return 0;

    case [LongPlay.RealHour, var data]:
        LongPlay.Play(data, frame: 1 / 60d);
        return 0;

    default:
        Console.Error.WriteLine("""
            Usage: Benchmarks [--leaks | --chat | --album-scroll | --chat-scroll | --popups | --hour | --real-hour]
            All but the first two need a screen, the hours also xdotool.
            """);
        return 2;
}
