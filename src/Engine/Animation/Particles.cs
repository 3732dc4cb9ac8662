/*
 * Simulates particles on the processor and draws them from a shared sheet of pictures. Play only
 * notes what is owed; each LateUpdate then ages and moves the living particles and emits new ones,
 * and Draw turns the result into atlas entries without changing it. The living ones fill the first
 * places of the particle array, as many as the count says, and what lies behind them is stale.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// A particle emitter for sparks, confetti and glows. Particles spawn anywhere in the node's rectangle and move with the node.
/// </summary>
public sealed class Particles : Graphic
{
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    readonly ParticleStyle style;
    readonly SKPaint paint = new();
    RandomSource chance = null!;
    ParticleSheet? sheet;

    Particle[] particles = [];
    int count;
    /// <summary>
    /// Particles owed, with the fraction carried over: a stream of 20 a second adds a third per
    /// frame at 60 frames a second, so one appears about every third frame.
    /// </summary>
    float due;
    float streamLeft;

    // One entry per particle, in the arrays that DrawAtlas takes.
    SKRect[] areas = [];
    SKRotationScaleMatrix[] transforms = [];
    SKColor[] colors = [];

    public Particles(ParticleStyle style)
    {
        this.style = style;
        Touchable = false;
    }

    /// <summary>Whether any particles are alive or still to be emitted.</summary>
    public bool IsPlaying => count > 0 || due >= 1 || streamLeft > 0;

    /// <summary>Emits the burst and starts the stream. A disabled emitter starts when it is enabled.</summary>
    public void Play()
    {
        // Adds to what is still owed, while the stream's time starts afresh. Without a stream the
        // time must be 0, or its infinite default would keep IsPlaying true for ever.
        due += style.Burst;
        streamLeft = style.Stream > 0 ? style.StreamSeconds : 0;
    }

    /// <summary>Stops emitting; live particles finish.</summary>
    public void Stop() => due = streamLeft = 0;

    /// <summary>Removes the live particles without stopping the stream.</summary>
    public void Clear()
    {
        if (count > 0) Redraw();
        count = 0;
    }

    /// <summary>Uses a generator of its own, so that visual effects don't change the game's random sequence.</summary>
    protected internal override void Created() => chance = new((ulong)Stage.RandomSource.Range(0, int.MaxValue));

    /// <summary>
    /// What is owed and the stream's remaining time stay, so emission can go on later.
    /// </summary>
    protected internal override void Disabled() => Clear();

    protected internal override void Destroyed() => paint.Dispose();

    protected internal override void LateUpdate()
    {
        if (!IsPlaying) return;
        var seconds = Stage.Clock.Delta;
        // Moving first frees places for new particles and lets them appear at age 0, where they
        // were born.
        Move(seconds);
        Emit(seconds);
        if (float.IsFinite(streamLeft)) Stage.HasMotion = true;
        Redraw();
    }

    protected internal override void Draw(Painter painter)
    {
        if (count == 0) return;
        sheet ??= ParticleSheet.Of(style);
        if (sheet.For(painter) is not var (image, cell)) return;
        var tint = Tint.WithAlpha(Tint.A * painter.Opacity);
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            var progress = particle.Age / particle.Life;
            // Runs from -1 to 1 as the particle turns. Its size picks the squeezed column, its
            // sign tells front from back: the shade below goes from 0.86 to 1.
            var side = style.Flutters ? MathF.Cos(particle.Angle * 2.3f) : 1;
            var color = particle.Color * Sample(style.Fading, progress, Color.Lerp) * tint;
            areas[i] = SKRect.Create(
                cell.Left + sheet.ColumnOf(Math.Abs(side)) * cell.Width,
                cell.Top + particle.Picture * cell.Height,
                cell.Width, cell.Height);
            // The scale turns sheet pixels into canvas units: size 15 on a cell 60 wide gives
            // 0.25. Angle and height are flipped because y points up here and down on the canvas.
            transforms[i] = SKRotationScaleMatrix.Create(
                particle.Size * Sample(style.Growth, progress, float.Lerp) / cell.Width,
                -particle.Angle,
                particle.Position.X, painter.Size.Y - particle.Position.Y,
                cell.Width / 2, cell.Height / 2);
            colors[i] = Shade(color, 0.93f + 0.07f * side).ToSkia();
        }

        // DrawAtlas gets the whole arrays, so the unused entries are scaled to zero, or dead
        // particles would show again.
        transforms.AsSpan(count).Clear();
        painter.Canvas.DrawAtlas(image, areas, transforms, colors, SKBlendMode.Modulate, smooth, paint);
    }

    void Move(float seconds)
    {
        // Closes gaps in place. The write index never passes the read index, so no unread particle
        // is overwritten.
        var kept = 0;
        // An exponential makes the slowing independent of the frame rate: two half steps multiply
        // to the same factor as a whole one.
        var slowed = MathF.Exp(-style.Drag * seconds);
        for (var i = 0; i < count; i++)
        {
            var particle = particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life) continue;
            particle.Velocity.Y -= style.Gravity * seconds;
            particle.Velocity *= slowed;
            particle.Position += particle.Velocity * seconds;
            particle.Angle += particle.Turn * seconds;
            particles[kept++] = particle;
        }

        count = kept;
    }

    void Emit(float seconds)
    {
        // The last frame counts only the time left: with 10 a second, 0.05 s left and a frame of
        // 0.1 s, half a particle is added.
        due += style.Stream * Math.Min(seconds, streamLeft);
        streamLeft = Math.Max(0, streamLeft - seconds);
        if (count + (int)due > particles.Length) Grow(count + (int)due);
        for (; due >= 1; due--) particles[count++] = Make();
    }

    Particle Make()
    {
        var angle = float.DegreesToRadians(style.Direction + style.Spread * chance.Range(-0.5f, 0.5f));
        var turn = float.DegreesToRadians(Pick(style.Turn));
        return new()
        {
            Position = Node.Size * new Vector2(chance.Value, chance.Value),
            Velocity = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Pick(style.Speed),
            Life = Pick(style.Life),
            Size = Pick(style.Size),
            Turn = turn,
            Angle = turn == 0 ? 0 : chance.Range(0, MathF.Tau),
            Color = style.Colors[chance.Range(0, style.Colors.Length)],
            Picture = chance.Range(0, style.Pictures.Length),
        };
    }

    float Pick((float Min, float Max) range) => chance.Range(range.Min, range.Max);

    /// <summary>
    /// All four arrays share one index and must keep equal lengths. Doubling spares a stream from
    /// reallocating each frame: 30 places grow to 60 when 31 are needed.
    /// </summary>
    void Grow(int needed)
    {
        var size = Math.Max(needed, 2 * particles.Length);
        Array.Resize(ref particles, size);
        Array.Resize(ref areas, size);
        Array.Resize(ref transforms, size);
        Array.Resize(ref colors, size);
    }

    static Color Shade(Color color, float light) => new(color.R * light, color.G * light, color.B * light, color.A);

    /// <summary>Interpolates between evenly spaced keys.</summary>
    static T Sample<T>(T[] steps, float progress, Func<T, T, float, T> mix)
    {
        // A single key has no neighbour to mix with; the index below would become -1.
        if (steps.Length == 1) return steps[0];
        var step = progress * (steps.Length - 1);
        // The cap keeps a right neighbour at progress 1. For keys [0, 1, 0], progress 0.75 gives
        // step 1.5 and index 1, so the result is halfway from 1 to 0.
        var index = Math.Min((int)step, steps.Length - 2);
        return mix(steps[index], steps[index + 1], step - index);
    }

    struct Particle
    {
        public Vector2 Position;
        public Vector2 Velocity;
        public float Age;
        public float Life;
        public float Size;
        /// <summary>
        /// In radians, counter-clockwise; it drives the flutter as well as the rotation.
        /// </summary>
        public float Angle;
        public float Turn;
        public Color Color;
        public int Picture;
    }
}
