/*
 * Collects input as it is reported and passes it on to the pointer and the keyboard once per
 * frame. Reporting only queues an event, so nothing reacts until delivery, which first resets what
 * both remember of the last frame and then empties the queue in order. An exception is logged for
 * its own event, and the later ones still arrive.
 */
using System.Numerics;

namespace Kestova.Engine;

public enum InputKind
{
    Move,
    Press,
    Release,

    /// <summary>The pointer is held, but its release will not be reported.</summary>
    Cancel,
    Scroll,
    KeyDown,
    KeyUp,
    Type,
    Compose,
    FingerDown,
    FingerUp,
}

/// <summary>An input event from the window or from a test.</summary>
public readonly record struct InputEvent(InputKind Kind, Vector2 Position = default, Key Key = default, string Text = "");

/// <summary>Queues input events and dispatches them in order at the start of the next frame.</summary>
public sealed class Input(Pointer pointer, Keyboard keyboard)
{
    readonly Queue<InputEvent> waiting = new();

    public void Report(InputEvent input) => waiting.Enqueue(input);

    internal void Deliver()
    {
        // Must come before the loop: a press and release delivered together then leave both
        // WentDown and WentUp set for this frame.
        pointer.BeginFrame();
        keyboard.BeginFrame();
        while (waiting.TryDequeue(out var input))
        {
            try
            {
                Deliver(input);
            }
            catch (Exception exception)
            {
                Log.Error($"What answers to a {input.Kind} of the player failed", exception);
            }
        }
    }

    void Deliver(in InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.Move: pointer.Move(input.Position); break;
            // Carries no position: the press lands where the last Move left the pointer, so report
            // that Move first.
            case InputKind.Press: pointer.Press(); break;
            case InputKind.Release: pointer.Release(); break;
            case InputKind.Cancel: pointer.Cancel(); break;
            // Here the position holds the wheel's movement, not a point.
            case InputKind.Scroll: pointer.Scroll(input.Position); break;
            case InputKind.KeyDown: keyboard.Press(input.Key); break;
            case InputKind.KeyUp: keyboard.Release(input.Key); break;
            case InputKind.Type: keyboard.Type(input.Text); break;
            case InputKind.Compose: keyboard.Compose(input.Text); break;
            case InputKind.FingerDown: pointer.Fingers++; break;
            // The setter stops at zero, so a surplus release does no harm.
            case InputKind.FingerUp: pointer.Fingers--; break;
        }
    }
}
