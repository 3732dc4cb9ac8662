using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>
/// Runs a stage in a window of the desktop, sixty frames a second at most. The window opens when it is first needed, so
/// that what the game starts before that loads meanwhile.
/// </summary>
public sealed unsafe class WindowHost : IDevice, IDisposable
{
    const int IconPixels = 128;

    /// <summary>SDL's waits don't count the time that the machine sleeps, so a long one would make a notification late.</summary>
    const int LongestWaitMilliseconds = 60_000;

    /// <summary>Leaves the background threads some time even on a single core.</summary>
    const int LoadingFrameRate = 500;

    readonly Stopwatch watch = Stopwatch.StartNew();
    readonly FramePacer pacer = new();
    readonly string title;
    readonly Vector2? size;
    SDL_Window* window;
    SDL_Surface* icon;
    WindowScreen? screen;
    bool isEnding;
    IKeyboardTarget? typingInto;
    bool isMinimised;

    /// <param name="size">In the window system's points; none for a portrait window that fits the display.</param>
    /// <param name="folders">Null for temporary folders.</param>
    /// <param name="time">Null for the system clock.</param>
    public WindowHost(string title, Vector2? size = null, Folders? folders = null, TimeProvider? time = null)
    {
        SystemMemory.ConfigureAllocator();

        // Created before the window opens, so that an unusable folder is reported at once.
        Stage = new(time ?? TimeProvider.System, this, folders ?? Folders.CreateTemporary());
        WarmUp.Begin(Stage);
        (this.title, this.size) = (title, size);
    }

    public Stage Stage { get; }

    /// <summary>The name of the picture that stands for the window in task bars.</summary>
    public string? Icon { get; init; }

    internal WindowScreen Screen => screen ?? OpenWindow();

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public IReadOnlyList<string> Languages
    {
        get
        {
            int count;
            var locales = SDL_GetPreferredLocales(&count);
            var languages = new List<string>();
            for (var i = 0; i < count; i++)
            {
                var language = new string((sbyte*)locales[i]->language);
                languages.Add(locales[i]->country == null ? language : $"{language}-{new string((sbyte*)locales[i]->country)}");
            }

            SDL_free(locales);
            return languages;
        }
    }

    /// <summary>Shows a message of the system and waits until it is closed, for a failure before there is a window.</summary>
    public static void ShowError(string title, string message)
    {
        try
        {
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, message, null);
        }
        catch (Exception exception) when (exception is DllNotFoundException or BadImageFormatException)
        {
            // The message box is a part of the library that can't be loaded.
        }
    }

    /// <summary>Runs until the player closes the window, or for a number of frames.</summary>
    public void Run(int frames = int.MaxValue)
    {
        Action<Action<SKCanvas>> show = Show;
        screen ??= OpenWindow();
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        using var orphaned = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);
        pacer.Wake(watch.Elapsed);
        for (; frames > 0 && !isEnding; frames--)
        {
            if (Stage.Application.IsLoading) pacer.Wake(watch.Elapsed);
            Stage.Application.IsThrottled = pacer.IsSlowed || Stage.Application.IsLoading;
            pacer.SetFullRate(Stage.Application.IsLoading ? LoadingFrameRate : Stage.Application.TargetFrameRate);
            HandleEvents();
            Stage.Frame(pacer.BeginFrame(watch.Elapsed) ? show : null);
            pacer.EndFrame(watch.Elapsed, Stage.HasMotion, Stage.Pointer.IsDown);
            FollowFocus();
            GiveBackMemory();
        }

        Stage.Application.End();
    }

    /// <summary>Returns the last presented frame.</summary>
    public SKImage? Capture() => screen?.Capture();

    /// <summary>Opens only http and https addresses: any other scheme could start a program.</summary>
    public bool Open(Uri address) => address.Scheme is "http" or "https" && SDL_OpenURL(address.AbsoluteUri);

    public int MemoryMegabytes => SDL_GetSystemRAM();

    public uint? ShowNotification(string title, string message) => DesktopNotifications.Show(title, message, icon);

    public void RemoveNotification(uint handle) => DesktopNotifications.Remove(handle);

    public void Minimise() => SDL_MinimizeWindow(window);

    public void Quit() => isEnding = true;

    public void Dispose()
    {
        Stage.Dispose();
        screen?.Dispose();
        SDL_DestroyWindow(window);
        SDL_DestroySurface(icon);
        SDL_Quit();
    }

    /// <exception cref="PlatformNotSupportedException">There is no screen.</exception>
    WindowScreen OpenWindow()
    {
        SDL_SetHint(SDL_HINT_APP_NAME, title);

        // Text fields show the unfinished text themselves; the list of candidates stays the system's.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");

        // Without these, SDL keeps the screen from locking, asks X11 desktops to switch their effects off, and swallows the click that
        // brings the window to the front.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        AlsaMessages.Silence();
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO | SDL_InitFlags.SDL_INIT_AUDIO) && !SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw new PlatformNotSupportedException($"No window can be opened here: {SDL_GetError()}");
        }

        var (width, height) = size is { } wanted ? ((int)wanted.X, (int)wanted.Y) : PortraitSize();
        const SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        screen = WindowScreen.Open(title, width, height, flags);
        window = screen.Window;
        if (Icon is not null) SetIcon(Stage.Pictures[Icon]);
        Stage.Sounds.IsAudible = true;
        Fit();
        return screen;
    }

    void SetIcon(Sprite sprite)
    {
        using var image = sprite.Render(IconPixels / Math.Max(sprite.Size.X, sprite.Size.Y));
        icon = SDL_CreateSurface(image.Width, image.Height, SDL_PIXELFORMAT_RGBA32);
        image.ReadPixels(image.Info.WithAlphaType(SKAlphaType.Unpremul), icon->pixels, icon->pitch);
        SDL_SetWindowIcon(window, icon);
    }

    void Show(Action<SKCanvas> draw)
    {
        var start = watch.Elapsed;
        Screen.Show(draw);
        pacer.Drew(start, watch.Elapsed);
    }

    /// <summary>Turns a termination signal into a normal quit, so that the game saves. Runs on the signal thread.</summary>
    static void Close(PosixSignalContext signal)
    {
        signal.Cancel = true;
        var quit = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        SDL_PushEvent(&quit);
    }

    /// <summary>Handles events until the next frame is due; blocks while the window is minimised.</summary>
    void HandleEvents()
    {
        SDL_Event e;
        while (!isEnding)
        {
            // Asked after each event, since input brings the next frame forward.
            var rest = (long)(pacer.NextFrame - watch.Elapsed).TotalMilliseconds;
            var hasEvent = isMinimised ? WaitWhileMinimised(&e) : rest > 0 ? SDL_WaitEventTimeout(&e, (int)rest) : SDL_PollEvent(&e);
            if (hasEvent) Handle(e);
            else if (rest <= 0 && !isMinimised) return;
        }
    }

    SDLBool WaitWhileMinimised(SDL_Event* e) => Stage.Application.Notifications.ShowDue() is { } next
        ? SDL_WaitEventTimeout(e, (int)Math.Min(next.TotalMilliseconds + 1, LongestWaitMilliseconds))
        : SDL_WaitEvent(e);

    void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT: isEnding = true; break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED: Suspend(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED when isMinimised: Resume(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED when IsWayland: Suspend(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED when isMinimised && IsWayland: Resume(); break;
            case SDL_EventType.SDL_EVENT_NOTIFICATION_ACTION_INVOKED: ComeBack((uint)e.notification.which); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: Focus(true); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: Focus(false); break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED: Refresh(); break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: Fit(); break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_FORMAT_CHANGED when !e.adevice.recording: Stage.Sounds.ReportOutputChange(); break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION: Report(new(InputKind.Move, PointOf(e.motion.x, e.motion.y))); break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Report(new(InputKind.Move, PointOf(e.button.x, e.button.y)));
                Report(new(e.button.down ? InputKind.Press : InputKind.Release));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN when IsOnScreen(e.tfinger): Report(new(InputKind.FingerDown)); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED when IsOnScreen(e.tfinger):
                Report(new(InputKind.FingerUp));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: Report(new(InputKind.Scroll, new(e.wheel.x, e.wheel.y))); break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING: Report(new(InputKind.Compose, Text: e.edit.GetText() ?? "")); break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT: Report(new(InputKind.Type, Text: e.text.GetText() ?? "")); break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when e.key.repeat && ActsOnce(e.key.key): break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when e.key.key == SDL_Keycode.SDLK_F11: ToggleFullScreen(); break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP when KeyOf(e.key) is { } key:
                Report(new(e.key.down ? InputKind.KeyDown : InputKind.KeyUp, Key: key));
                break;
        }
    }

    /// <summary>
    /// Wayland never tells a program that its window was minimised, but may tell that nothing of it is visible. On some desktops that
    /// is also so behind other windows; the game rests there, too, since it can't tell the difference.
    /// </summary>
    static bool IsWayland => SDL_GetCurrentVideoDriver() == "wayland";

    /// <summary>Whether holding the key down must not switch, send or close something again and again.</summary>
    static bool ActsOnce(SDL_Keycode key) =>
        key is SDL_Keycode.SDLK_F11 or SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER or SDL_Keycode.SDLK_ESCAPE;

    /// <summary>Tells touch screens from touchpads, which also send finger events.</summary>
    static bool IsOnScreen(in SDL_TouchFingerEvent finger) => SDL_GetTouchDeviceType(finger.touchID) == SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT;

    void Report(InputEvent input)
    {
        // The pointer may rest where the window opens.
        if (input.Kind is not InputKind.Move) Stage.Application.EndLoading();
        Stage.Input.Report(input);
        pacer.Wake(watch.Elapsed);
    }

    void Focus(bool isFocused)
    {
        pacer.IsFocused = isFocused;
        if (isFocused) pacer.Wake(watch.Elapsed);
        else Stage.Input.Report(new(InputKind.Cancel));
        Stage.Application.Focus(isFocused);
    }

    void Refresh()
    {
        Stage.Redraw();
        pacer.Wake(watch.Elapsed);
    }

    void Suspend()
    {
        isMinimised = true;
        Stage.Pointer.Cancel();
        Stage.Application.Suspend();
        Stage.Sounds.IsAudible = false;
    }

    void Resume()
    {
        isMinimised = false;
        Stage.Sounds.IsAudible = true;
        Stage.Application.Pause(false);
        Refresh();
    }

    void ComeBack(uint clickedNotification)
    {
        Stage.Application.Notifications.ReportClick(clickedNotification);
        SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
    }

    void ToggleFullScreen() => SDL_SetWindowFullscreen(window, (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);

    void Fit()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Stage.Screen.FitInto(new(width, height), SDL_GetWindowPixelDensity(window));
        Refresh();
    }

    /// <summary>Enables text input and the input method only while a text field has the focus.</summary>
    void FollowFocus()
    {
        if (Stage.Keyboard.Focus == typingInto) return;
        typingInto = Stage.Keyboard.Focus;
        SDL_ClearComposition(window);
        if (typingInto is Component field) PlaceCandidatesAt(field.Node);
        if (typingInto is not null) SDL_StartTextInput(window);
        else SDL_StopTextInput(window);
    }

    /// <summary>The input method puts its list of candidates beside this area instead of over it.</summary>
    void PlaceCandidatesAt(Node field)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        field.GetWorldCorners(corners);
        var (screen, density) = (Stage.Screen, SDL_GetWindowPixelDensity(window));
        var (low, high) = (screen.FromWorld(corners[0]), screen.FromWorld(corners[2]));
        var (corner, size) = (new Vector2(low.X + screen.Margin, screen.Size.Y - high.Y) / density, (high - low) / density);
        var area = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)size.X, h = (int)size.Y };
        SDL_SetTextInputArea(window, &area, 0);
    }

    /// <summary>Evicted large images mean that a view has closed, which is a good time to collect garbage.</summary>
    void GiveBackMemory()
    {
        if (Stage.Pointer.IsDown || !Stage.Renderings.HasShrunk()) return;
        Screen.ReleaseUnused();
        SystemMemory.ReleaseUnused();
    }

    /// <summary>The window system counts its points from the upper left corner.</summary>
    Vector2 PointOf(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(window);
        return new(x * density - Stage.Screen.Margin, Stage.Screen.Size.Y - y * density);
    }

    static Key? KeyOf(in SDL_KeyboardEvent e)
    {
        var hasCommand = (e.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0;
        return e.key switch
        {
            SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
            SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
            SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
            SDL_Keycode.SDLK_DELETE => Key.Delete,
            SDL_Keycode.SDLK_LEFT => Key.Left,
            SDL_Keycode.SDLK_RIGHT => Key.Right,
            SDL_Keycode.SDLK_UP => Key.Up,
            SDL_Keycode.SDLK_DOWN => Key.Down,
            SDL_Keycode.SDLK_HOME => Key.Home,
            SDL_Keycode.SDLK_END => Key.End,
            SDL_Keycode.SDLK_C when hasCommand => Key.Copy,
            SDL_Keycode.SDLK_X when hasCommand => Key.Cut,
            SDL_Keycode.SDLK_V when hasCommand => Key.Paste,
            SDL_Keycode.SDLK_A when hasCommand => Key.SelectAll,
            SDL_Keycode.SDLK_LSHIFT or SDL_Keycode.SDLK_RSHIFT => Key.Shift,
            _ => null,
        };
    }

    /// <summary>Returns a phone's aspect ratio at the largest height that fits the display.</summary>
    static (int Width, int Height) PortraitSize()
    {
        SDL_Rect usable;
        var display = SDL_GetPrimaryDisplay();

        // X11 and Windows measure windows in pixels, and a sharp display has more of them in the same height.
        var tallest = (int)(1280 * Math.Max(1, SDL_GetDisplayContentScale(display)));
        var height = SDL_GetDisplayUsableBounds(display, &usable) ? Math.Clamp((int)(usable.h * 0.9), 480, tallest) : 960;
        return ((int)(height * Engine.Screen.WidestShape), height);
    }
}
