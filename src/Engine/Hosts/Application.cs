namespace Kestova.Engine;

/// <summary>The platform services that a host offers: clipboard, languages, browser and window control.</summary>
public interface IDevice
{
    string Clipboard { get; set; }

    /// <summary>The languages that the player prefers, the best first, such as "pt-BR".</summary>
    IReadOnlyList<string> Languages { get; }

    /// <summary>Opens a URL in the player's browser; returns whether that succeeded.</summary>
    bool Open(Uri address);

    int MemoryMegabytes { get; }

    /// <returns>The desktop's handle of the notification; null when it shows none.</returns>
    uint? ShowNotification(string title, string message);

    void RemoveNotification(uint handle);

    void Minimise();

    void Quit();
}

/// <summary>The application's lifecycle events: pause, focus and quit. Closing the window raises pause first.</summary>
public sealed class Application(IDevice device, Settings settings, Clock clock)
{
    /// <summary>In seconds: how long loading may go before smooth frames, and how often it is drawn meanwhile.</summary>
    const double LongestLoading = 2, LoadingPictureInterval = 0.25;

    double loadingEnd, nextPicture;

    public IDevice Device { get; } = device;

    public NotificationScheduler Notifications { get; } = new(device, clock);

    /// <summary>The most frames that a window draws in a second.</summary>
    public int TargetFrameRate { get; set; } = 60;

    /// <summary>The deep link through which the program was started, if any.</summary>
    public string? StartLink { get; set; }

    /// <summary>Raised with true when the game is paused and with false when it resumes.</summary>
    public event Action<bool>? Paused;

    public event Action<bool>? Focused;

    public event Action? Quitting;

    /// <summary>Raised with an address of the game's own scheme that the system has opened, such as the end of a sign-in.</summary>
    public event Action<string>? DeepLinkActivated;

    public bool IsPaused { get; private set; }

    /// <summary>Whether this frame's length tells nothing about the machine: the window is idle, has no focus or is loading.</summary>
    public bool IsThrottled { get; internal set; }

    /// <summary>Whether frames follow each other without a pause, and few are drawn.</summary>
    internal bool IsLoading => clock.UnscaledTime < loadingEnd;

    /// <summary>
    /// Puts loading before smooth frames, which shortens the start. Input ends that, and so do two seconds, since the game may also
    /// be waiting for the player or a download.
    /// </summary>
    public void BeginLoading() => (loadingEnd, nextPicture) = (clock.UnscaledTime + LongestLoading, 0);

    public void EndLoading() => loadingEnd = 0;

    /// <summary>Raises <see cref="Paused"/>. Also used while an overlay, such as a store dialog, covers the game.</summary>
    public void Pause(bool isPaused)
    {
        if (IsPaused == isPaused) return;
        IsPaused = isPaused;
        if (!isPaused) clock.Measure();
        Raise(Paused, isPaused, "pause");
    }

    /// <summary>A link that comes before anybody listens waits as <see cref="StartLink"/>.</summary>
    public void ActivateDeepLink(string address)
    {
        if (DeepLinkActivated is null) StartLink = address;
        else Log.Guard(() => DeepLinkActivated(address), "A handler of a deep link");
    }

    /// <summary>
    /// Makes up for a time without frames with a pause and a resume, after which the game catches up. The pause's handlers still see the
    /// clock of the last frame, so that nothing counts that time as played.
    /// </summary>
    internal void PauseForJump()
    {
        if (IsPaused) return;
        clock.AtLastFrame(() => Pause(true));
        Pause(false);
    }

    /// <summary>Whether a frame that has something new may be drawn, or should wait because the game is loading.</summary>
    internal bool TryBeginPicture()
    {
        if (IsLoading && clock.UnscaledTime < nextPicture) return false;
        nextPicture = clock.UnscaledTime + LoadingPictureInterval;
        return true;
    }

    internal void Focus(bool isFocused) => Raise(Focused, isFocused, "focus");

    /// <summary>Pauses the game and saves, since no frame may follow for long.</summary>
    internal void Suspend()
    {
        Pause(true);
        settings.Save();
    }

    internal void End()
    {
        Pause(true);
        foreach (var call in Delegate.EnumerateInvocationList(Quitting)) Log.Guard(call, "A handler of the program's end");
        settings.Save();
    }

    static void Raise(Action<bool>? handlers, bool value, string what)
    {
        foreach (var call in Delegate.EnumerateInvocationList(handlers)) Log.Guard(() => call(value), $"A handler of the program's {what}");
    }
}
