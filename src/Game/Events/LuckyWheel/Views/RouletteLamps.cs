/*
 * Runs one light pattern at a time over the ring of lamps: each Show method hands Play a rule that
 * tells whether a lamp is lit at a given step, and a repeating timer applies it to the bulbs and
 * glows.
 */
using System.Numerics;

namespace Kestova.Game.Events;

/// <summary>The ring of lamps on the wheel's rim, numbered clockwise from the top.</summary>
sealed class RouletteLamps(float radius) : Component
{
    /// <summary>
    /// Each pattern is a mask with one bit per lamp. Where the step is added to the lamp number,
    /// the picture moves back one lamp per step: bit 4 lights lamp 4 at step 0 and lamp 3 at step
    /// 1.
    /// </summary>
    const int Count = 16, EVERY_OTHER = 0x5555, SPIN_LAMPS_PATTERN = 0xC630, REWARD_PATTERN = 0x8003;

    readonly (Picture Bulb, Picture Glow)[] lamps = [.. Enumerable.Range(0, Count).Select(static _ =>
        (new Picture("wheel/lamp.svg") { Touchable = false }, new Picture("particles/glow.svg") { Touchable = false, Tint = "#FFE27A" }))];

    Tween? ticking;

    /// <summary>
    /// A new colour appears at the next step of the pattern, since setting it redraws nothing.
    /// </summary>
    public Color Lit { get; set; } = Color.White;

    public void ShowReady() => Play(0.3f, static (lamp, step) => IsSet(EVERY_OTHER, lamp + step));

    public void ShowSpinning() => Play(0.1f, static (lamp, step) => IsSet(SPIN_LAMPS_PATTERN, lamp + step));

    public void ShowWin() => Play(0.2f, static (lamp, step) => step % 2 == 0 && IsSet(REWARD_PATTERN, lamp));

    protected override void Created()
    {
        for (var i = 0; i < Count; i++)
        {
            var position = Vector2.Transform(new(0, radius), Matrix3x2.CreateRotation(-MathF.Tau * i / Count));
            Node.Add(new Node("Glow", Layout.Size(150, 150).Move(position.X, position.Y)) { lamps[i].Glow });
            Node.Add(new Node("Lamp", Layout.Size(46, 46).Move(position.X, position.Y)) { lamps[i].Bulb });
        }
    }

    protected override void Enabled() => ShowReady();

    protected override void Disabled() => ticking?.Stop();

    static bool IsSet(int pattern, int bit) => (pattern >> (bit % Count) & 1) == 1;

    void Play(float interval, Func<int, int, bool> isLit)
    {
        var step = 0;
        ticking?.Stop();
        ticking = Motions.Every(interval, Advance);
        // Shows the first step at once instead of one interval later.
        Advance();

        void Advance()
        {
            for (var i = 0; i < Count; i++)
            {
                var (bulb, glow) = lamps[i];
                glow.On = isLit(i, step);
                bulb.Tint = glow.On ? Lit : LuckyWheelLook.UnlitLamp;
            }

            step++;
        }
    }
}
