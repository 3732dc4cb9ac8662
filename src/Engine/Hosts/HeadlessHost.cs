using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Runs a stage without a window: time is stepped and input is simulated by code, and any frame can be rendered to an image.
/// </summary>
public sealed class HeadlessHost : IDevice, IDisposable
{
    /// <summary>A sixtieth of a second, rounded up so that sixty of them never fall short of one.</summary>
    static readonly TimeSpan frame = TimeSpan.FromTicks(TimeSpan.TicksPerSecond / 60 + 1);

    /// <param name="data">The folder for saved data; null to keep nothing.</param>
    public HeadlessHost(int width = 720, int height = 1280, string? content = null, string? data = null)
    {
        Stage = new(Time, this, data is null ? Folders.CreateTemporary(content) : Folders.Inside(data, content));
        Stage.RandomSource = new(1);
        Resize(width, height);
    }

    public event Action? FrameEnded;

    public Stage Stage { get; }

    public SteppedTime Time { get; } = new();

    public string Clipboard { get; set; } = "";

    public IReadOnlyList<string> Languages { get; set; } = ["en-US"];

    /// <summary>The addresses that the game wanted to show in a browser.</summary>
    public List<Uri> Opened { get; } = [];

    /// <summary>The notifications that were shown; the handle of each is its index.</summary>
    public List<(string Title, string Message)> Notified { get; } = [];

    public int MemoryMegabytes { get; set; } = 8192;

    public bool HasQuit { get; private set; }

    public void Resize(int width, int height) => Stage.Screen.Resize(new(width, height), 1);

    /// <summary>Resizes as a real window does, which keeps a portrait screen in its middle; see <see cref="Screen.Margin"/>.</summary>
    public void ResizeWindow(int width, int height) => Stage.Screen.FitInto(new(width, height), 1);

    /// <summary>Runs frames of a sixtieth of a second each.</summary>
    public void Frames(int count = 1)
    {
        for (; count > 0; count--) Frame(frame);
    }

    /// <summary>Runs one frame of the given length.</summary>
    public void Frame(TimeSpan length)
    {
        Time.Advance(length);
        Stage.Application.Notifications.ShowDue();
        Stage.Frame();

        // Stepped time doesn't wait for the disk.
        Stage.Settings.Writing.Wait();
        FrameEnded?.Invoke();
    }

    /// <summary>Runs frames until the given time has passed.</summary>
    public void Wait(double seconds) => Frames((int)Math.Ceiling(seconds * 60 - 1e-6));

    /// <summary>Moves the pointer there and presses, in the next frame.</summary>
    public void Press(Vector2 point)
    {
        Move(point);
        Report(new(InputKind.Press));
    }

    public void Move(Vector2 point) => Report(new(InputKind.Move, point));

    public void Release() => Report(new(InputKind.Release));

    public void Scroll(float lines) => Report(new(InputKind.Scroll, new(0, lines)));

    /// <summary>The middle of a node on the screen.</summary>
    public Vector2 PointOf(Node node) => Stage.Screen.FromWorld(node.WorldCenter);

    /// <summary>Taps the centre of a node through hit testing, so a node that covers it gets the tap instead.</summary>
    public void Tap(Node node)
    {
        Press(PointOf(node));
        Frames();
        Release();
        Frames();
    }

    /// <summary>Drags from the centre of one node to that of another, over several frames.</summary>
    public void Drag(Node from, Node to)
    {
        var (start, end) = (PointOf(from), PointOf(to));
        Press(start);
        for (var step = 1; step <= 8; step++)
        {
            Frames();
            Move(Vector2.Lerp(start, end, step / 8f));
        }

        Frames();
        Release();
        Frames();
    }

    public void PressKey(Key key)
    {
        Report(new(InputKind.KeyDown, Key: key));
        Report(new(InputKind.KeyUp, Key: key));
        Frames();
    }

    public void Type(string text)
    {
        Report(new(InputKind.Type, Text: text));
        Frames();
    }

    /// <summary>Advances time and returns the mixed output: stereo samples at 48 kHz.</summary>
    public Vector2[] Listen(double seconds)
    {
        var heard = Stage.Sounds.Recording = [];
        Wait(seconds);
        Stage.Sounds.Recording = null;
        return [.. heard];
    }

    /// <summary>Simulates a change of the audio device.</summary>
    public void ChangeAudioOutput() => Stage.Sounds.ReportOutputChange();

    /// <summary>Renders the current frame to an image.</summary>
    public SKImage Draw()
    {
        var size = Stage.Screen.Size with { X = Stage.Screen.WindowWidth };
        using var surface = SKSurface.Create(new SKImageInfo((int)size.X, (int)size.Y, SKColorType.Rgba8888, SKAlphaType.Premul));
        Stage.Draw(surface.Canvas);
        return surface.Snapshot();
    }

    public void SavePicture(string file)
    {
        using var image = Draw();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }

    /// <summary>Simulates a click on the notification that was shown last.</summary>
    public void ClickNotification() => Stage.Application.Notifications.ReportClick((uint)Notified.Count - 1);

    /// <summary>Simulates closing the window.</summary>
    public void Close() => Stage.Application.End();

    bool IDevice.Open(Uri address)
    {
        Opened.Add(address);
        return true;
    }

    uint? IDevice.ShowNotification(string title, string message)
    {
        Notified.Add((title, message));
        return (uint)Notified.Count - 1;
    }

    void IDevice.RemoveNotification(uint handle)
    {
    }

    void IDevice.Minimise() => Stage.Application.Suspend();

    void IDevice.Quit() => HasQuit = true;

    public void Dispose() => Stage.Dispose();

    void Report(InputEvent input) => Stage.Input.Report(input);

}
