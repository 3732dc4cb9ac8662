/*
 * Maps each step number to one guided action. The base class calls ShowStep when the awaited
 * action is done, passing where the last merge left its result. Steps 1 to 3 grow one container,
 * step 4 takes three items out, and the rest merges.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Tutorials;

/// <summary>The short first tutorial: all of its items start on the board.</summary>
public sealed class FTUEFirstV2() : FirstTutorial("first_v2_steps_step_", orderStep: 7, lastStep: 8)
{
    const string SAVE_COMPLETED = "first_v2_completed";
    const int MAX_SPAWN_ITEMS_STEP_4 = 3;

    public static bool IsDone => DataStorage.GetInt(SAVE_COMPLETED, false, 0) == 1;

    public override EnumFtue ftueType => EnumFtue.FirstV2;

    protected override void Conclude() => DataStorage.SetInt(SAVE_COMPLETED, 1, false);

    protected override void ShowStep(int step, Int2 merged)
    {
        // Step 7 needs no case, because the base class sets up the wait for the order before
        // calling this.
        switch (step)
        {
            case 1:
                Merge(new(2, 3), new(2, 4), "first_0");
                break;
            case 2:
                Merge(merged, new(3, 4), "first_1", isEitherWay: true);
                break;
            case 3:
                Merge(merged, new(4, 4), "first_2", isEitherWay: true);
                break;
            case 4:
                TakeOut(merged, "first_3", MAX_SPAWN_ITEMS_STEP_4);
                break;
            case 5:
                var (one, other) = FindTwins();
                Merge(one, other, "first_4", isEitherWay: true);
                break;
            case 6:
                Merge(merged, new(3, 3), "first_4");
                break;
        }
    }

    /// <summary>The container has dropped two equal items around it. It stands where the player has merged it.</summary>
    (Int2, Int2) FindTwins()
    {
        // Skips merges onto locked items. If none is left, the fixed cells go to Merge, which ends
        // the tutorial as completed unless their items match.
        var twins = MergeSuggestionHelper.DetectPossibleMerges(Gameplay.board.GetCells()).Find(static merge => !merge.itemTo.isLocked);
        return twins == default ? (new(2, 3), new(2, 4)) : (twins.itemFrom.Cell!.coordinates, twins.itemTo.Cell!.coordinates);
    }
}
