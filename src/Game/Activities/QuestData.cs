using Kestova.Game.Board;

namespace Kestova.Game.Activities;

/// <summary>An activity that is played on a board of its own.</summary>
public sealed class QuestData
{
    /// <summary>The one order of such a board.</summary>
    public const string QUEST_GOAL_ID = "questGoal";

    public string name = "";
    public QuestIdentifier identifier = new();

    /// <summary>How its board begins.</summary>
    public FieldData? layout;

    public FieldGroup fieldGroup => layout?.fieldGroup ?? FieldGroup.CreateCommon();
}
