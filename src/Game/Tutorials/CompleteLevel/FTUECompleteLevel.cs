namespace Kestova.Game.Tutorials;

/// <summary>The version that only uses the hand until all orders are completed.</summary>
public sealed class FTUECompleteLevel : CompleteLevelTutorial
{
    public override EnumFtue ftueType => EnumFtue.CompleteLevel;

    /// <summary>Only the step that shows the exit is saved.</summary>
    protected override Place Reached
    {
        get => ProfileStorage.ftueGoalsLevelupEnded ? Place.NextLevel : Place.Nowhere;
        set
        {
            if (value < Place.End) return;
            ProfileStorage.ftueGoalsLevelupEnded = true;
            DataStorage.Save(false);
        }
    }

    protected override bool IsLastOrderReady => Gameplay.goalsController.AllGoalsReady;

    /// <summary>This version doesn't point at the customer; it waits for the order-ready card.</summary>
    internal override void PointAtCustomer(Node? customer)
    {
    }

    protected override void Speak(int text, FTUESpeechBubblePosition position)
    {
        if (text == 2) base.Speak(text, position);
    }
}
