using System.Numerics;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>The picture of an episode in its frame. Each level wins some of its pieces.</summary>
sealed class LevelEndPuzzle : Component
{
    /// <summary>How thick the frame is.</summary>
    const float Rim = 26;

    const float PieceSeconds = 0.6f, PieceDelay = 0.07f, Delay = 0.5f;

    readonly Picture whole = new((Sprite?)null) { Touchable = false };
    readonly Node pieces = new("Pieces", Layout.Fill());
    readonly List<int> laidPieces = [];
    readonly List<PuzzlePiece> lastLevelPieces = [];
    PuzzlePicture picture = new(null);

    /// <summary>What the pieces show.</summary>
    public Sprite? Art
    {
        set
        {
            picture.Dispose();
            picture = new(value);
            Cut();
        }
    }

    /// <summary>Places the pieces of all levels before the last completed one, whose pieces are animated later.</summary>
    public void SetEpisode(Episodes episode)
    {
        var last = episode.levels.FindLastIndex(static level => level.Completed);
        for (var i = 0; i <= last; i++)
        {
            foreach (var piece in episode.levels[i].PuzzlePieces)
            {
                if (piece is < 1 or > Jigsaw.Count) Log.Error($"{episode.levels[i]} wins the piece {piece}, which no picture has.");
                else if (i == last) lastLevelPieces.Add(new(piece - 1));
                else laidPieces.Add(piece - 1);
            }
        }

        foreach (var piece in lastLevelPieces) pieces.Add(piece.Node);
        Cut();
    }

    /// <summary>Animates the new pieces into place one by one, with a glow.</summary>
    /// <param name="source">The start position, relative to the picture's center.</param>
    public void ShowPieces(Vector2 source)
    {
        foreach (var (i, piece) in lastLevelPieces.Index())
        {
            Motions.Steps(PieceSeconds, progress => piece.Fly(source, progress)).Of(Node).Ease(Ease.Linear).Delay(Delay + PieceDelay * i);
            Motions.Steps(0.5f, glow => piece.Glow = glow).Of(Node)
                .Ease(Ease.OutSine)
                .Delay(Delay + PieceDelay * lastLevelPieces.Count)
                .Loop(4, backAndForth: true);
        }
    }

    protected override void Created()
    {
        Node.Add(new Node("Frame", Layout.Fill(-Rim)) { new Panel(Surfaces.Board) });
        Node.Add(new Node("Picture", Layout.Fill()) { whole, pieces });
    }

    protected override void Destroyed() => picture.Dispose();

    void Cut()
    {
        whole.Sprite = picture.With([.. laidPieces]);
        foreach (var piece in lastLevelPieces) piece.CutFrom(picture);
    }
}
