namespace Kestova.Game.Board;

/// <summary>Fades a picture in and out, with different timing for each instance.</summary>
public sealed class NewContainerHighlight(Picture image) : Component
{
    float shift;

    protected override void Started() => shift = Stage.RandomSource.Range(0.5f, 1f);

    protected override void Update() => image.Alpha = MathF.Abs(MathF.Sin((float)Stage.Clock.Time * shift));
}
