using System.Diagnostics;
using System.Globalization;
using System.Numerics;

namespace Kestova.Newcomer;

/// <summary>Drives the real mouse pointer, so that the game receives its events through the window system.</summary>
public sealed class Mouse : IDisposable
{
    /// <summary>How long a press may take to arrive, even on a busy computer.</summary>
    const int PatienceMilliseconds = 2000;

    readonly Stage stage;
    readonly Lazy<Process> driver;
    Node? lastPressed;

    public Mouse(Stage stage, string window)
    {
        this.stage = stage;
        driver = new(() => StartDriver(window));
    }

    /// <summary>The current action, reported if the bot gets stuck.</summary>
    public string Doing { get; private set; } = "waiting for the game";

    Pointer Pointer => stage.Pointer;

    /// <summary>Clicks a node, unless something covers it.</summary>
    /// <param name="owner">The node that receives the click, if it isn't the target itself.</param>
    public IEnumerator<Wait> Click(Node target, Node? owner = null)
    {
        yield return Wait.For(MoveTo(target));
        if (!CanPress(owner ?? target)) yield break;
        yield return Wait.For(Press(target));
        yield return Wait.For(Release());
    }

    public IEnumerator<Wait> Drag(Node from, Node to)
    {
        yield return Wait.For(MoveTo(from));
        if (!CanPress(from)) yield break;
        yield return Wait.For(Press(from));
        yield return Wait.For(MoveTo(to));
        yield return Wait.NextFrame;
        yield return Wait.For(Release());
    }

    public void PressKey(string key) => Tell($"key {key}");

    public void Dispose()
    {
        if (!driver.IsValueCreated) return;
        driver.Value.Kill();
        driver.Value.Dispose();
    }

    /// <summary>
    /// Called when the mouse is first needed. While the game is opening its window, others come and go, and xdotool's search can fail.
    /// </summary>
    static Process StartDriver(string window)
    {
        var driver = Process.Start(new ProcessStartInfo("xdotool", "-") { RedirectStandardInput = true })!;
        driver.StandardInput.AutoFlush = true;
        driver.StandardInput.WriteLine($"search --sync --onlyvisible --name \"^{window}$\"");
        return driver;
    }

    /// <summary>Waits until the target is visible and has stopped moving.</summary>
    IEnumerator<Wait> MoveTo(Node target)
    {
        Doing = $"moving to '{target}'";
        var position = new Vector2(float.NaN);
        while (target.IsLive && !(IsNear(PositionOf(target), position) && IsInside(position)))
        {
            position = PositionOf(target);
            yield return Wait.RealSeconds(0.05);
        }

        if (!target.IsLive) yield break;
        var density = stage.Screen.Density;
        Tell(string.Create(CultureInfo.InvariantCulture, $"mousemove --window %1 {position.X / density:0} {(stage.Screen.Size.Y - position.Y) / density:0}"));
        yield return Wait.Until(() => IsNear(Pointer.Position, position));
    }

    bool CanPress(Node target)
    {
        var isOpen = target.IsLive && Pointer.IsOver(target);
        Doing = isOpen ? $"pressing '{target}'" : $"kept from '{target}' by '{Pointer.Over}'";
        return isOpen;
    }

    /// <summary>
    /// Presses something new in the same place only when that can't count as a double click any more. If the target has just given way to
    /// something else, the game still ignores the press, and so the wait for it ends.
    /// </summary>
    IEnumerator<Wait> Press(Node target)
    {
        if (target != lastPressed && Vector2.Distance(Pointer.Position, Pointer.Origin) < 30 * stage.Screen.Density) yield return Wait.RealSeconds(0.6f);
        lastPressed = target;
        Tell("mousedown 1");
        var end = Environment.TickCount64 + PatienceMilliseconds;
        yield return Wait.Until(() => Pointer.IsDown || Environment.TickCount64 > end);
    }

    IEnumerator<Wait> Release()
    {
        Tell("mouseup 1");
        yield return Wait.Until(() => !Pointer.IsDown);
    }

    Vector2 PositionOf(Node target) => stage.Screen.FromWorld(target.WorldCenter);

    bool IsInside(Vector2 position) => Vector2.Clamp(position, Vector2.Zero, stage.Screen.Size) == position;

    static bool IsNear(Vector2 one, Vector2 other) => Vector2.Distance(one, other) < 2;

    void Tell(string command) => driver.Value.StandardInput.WriteLine(command);
}
