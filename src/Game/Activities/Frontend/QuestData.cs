using Kestova.Game.Board;

namespace Kestova.Game.Activities;

/// <summary>An activity whose board is being played.</summary>
public sealed record QuestData(Activity activity)
{
    /// <summary>The id of the single order on an activity's board.</summary>
    public const string QUEST_GOAL_ID = "questGoal";

    /// <summary>Names everything that is saved for the board.</summary>
    public QuestIdentifier identifier => GameFieldLoader.IdentifierOf(activity.instanceID);

    public FieldGroup fieldGroup => activity.FieldGroup;
}
