using System.Numerics;

namespace Kestova.Game.Progress;

/// <summary>A newly won piece. It flies in, rotates upright above its gap and drops into it.</summary>
sealed class PuzzlePiece
{
    /// <summary>The fraction of the animation spent flying before the drop.</summary>
    const float Flight = 0.7f;

    /// <summary>The piece's scale, arc height, initial rotation and shadow offset during the flight.</summary>
    const float Lifted = 1.35f, Arc = 260, Turn = 160, Fall = 26;

    readonly int number;
    readonly Picture face = new((Sprite?)null) { Touchable = false };
    readonly Picture glow;
    readonly Node shadow;

    public PuzzlePiece(int number)
    {
        this.number = number;
        glow = new(PuzzlePicture.GlowOf(number)) { Touchable = false, Alpha = 0 };
        shadow = new("Shadow", Layout.Fill()) { new Picture(PuzzlePicture.ShadowOf(number)) { Touchable = false } };
        Node = new("Piece", Layout.Size(PuzzlePicture.PieceSize.X, PuzzlePicture.PieceSize.Y)) { shadow, new Node("Face", Layout.Fill()) { face, glow } };
        Node.Active = false;
    }

    public Node Node { get; }

    public float Glow { set => glow.Alpha = value; }

    public void CutFrom(PuzzlePicture picture) => face.Sprite = picture.FaceOf(number);

    /// <param name="source">Counted from the middle of the picture.</param>
    /// <param name="progress">The progress: 0 is hidden, 1 in place.</param>
    public void Fly(Vector2 source, float progress)
    {
        var flown = Ease.InOutSine.At(Math.Min(1, progress / Flight));
        var height = progress < Flight ? 1 : 1 - Ease.InQuad.At((progress - Flight) / (1 - Flight));
        (Node.Active, shadow.Active) = (progress > 0, progress < 1);
        Node.Position = Vector2.Lerp(source, PuzzlePicture.PositionOf(number), flown) + new Vector2(0, Arc * MathF.Sin(flown * MathF.PI));
        Node.Rotation = (1 - flown) * (number % 2 == 0 ? -Turn : Turn);
        Node.Scale = new(float.Lerp(0.3f, float.Lerp(1, Lifted, height), flown));
        shadow.Y = -Fall * height;
    }
}
