using Kestova.Game.Economy;

namespace Kestova.Game.Progress;

/// <summary>A handful of orders that end with a reward and a few pieces of the episode's picture.</summary>
public sealed class Level : RewardedStep
{
    int[]? importedPieces;

    public List<Goal> goals = [];

    /// <summary>The built-in pieces.</summary>
    public int[] puzzlePieces = [];

    /// <summary>Counts from 1 through all seasons.</summary>
    public int levelNum;

    /// <summary>The imported puzzle pieces, or else the built-in ones.</summary>
    public int[] PuzzlePieces => importedPieces ?? puzzlePieces;

    public void Init()
    {
        ResetCache();
        ResetPuzzle();
    }

    public void SetPuzzlePiecesRuntime(int[] newPieces) => importedPieces = newPieces;

    public void ResetPuzzle() => importedPieces = null;

    public override void ResetRewards()
    {
        base.ResetRewards();
        goals.ForEach(static goal => goal.ResetRewards());
    }

    /// <summary>A copy without the level's imported rewards. Its orders keep theirs.</summary>
    public Level Clone(int num) => new()
    {
        id = id,
        goals = goals.ConvertAll(static goal => goal.Clone()),
        rewardsItems = rewardsItems,
        rewardsExp = rewardsExp,
        puzzlePieces = puzzlePieces,
        importedPieces = importedPieces,
        levelNum = num,
    };

    public Level Clone() => Clone(levelNum);

    public override string ToString() => $"Level: {id}";

    internal override void KeepImports()
    {
        base.KeepImports();
        (puzzlePieces, importedPieces) = (PuzzlePieces, null);
        goals.ForEach(static goal => goal.KeepImports());
    }

    private protected override string NoRewards => "Rewards null or empty";

    private protected override string Context => id;

    private protected override string NotSupported(ItemPack pack) => $"Item {pack.s} not supported";
}
