using Kestova.Game.Activities;
using Kestova.Game.Board;

namespace Kestova.Game.Screens;

/// <summary>Knows which board the player is at.</summary>
public static class GameplayInterfaceManager
{
    static QuestData? activity;

    /// <summary>Raised with the activity that the player turns to; nothing when it is the season again.</summary>
    public static event Action<QuestData?>? onCurrentActivityChanged;

    public static GameplayInterfaceState state { get; internal set; }

    /// <summary>The field of the season that was chosen last.</summary>
    public static FieldGroup seasonFieldGroup { get; set; } = FieldGroup.CreateCommon();

    public static FieldGroup currentFieldGroup => activity?.fieldGroup ?? seasonFieldGroup;

    public static void SwitchToMain() => Switch(GameplayInterfaceState.Main, null);

    public static void SetActivity(QuestData questData) =>
        Switch(questData.fieldGroup.Type == FieldGroup.FIELD_TYPE_WORKSHOPS ? GameplayInterfaceState.Workshop : GameplayInterfaceState.Quest, questData);

    public static void ResetAll()
    {
        onCurrentActivityChanged = null;
        activity = null;
        state = GameplayInterfaceState.Main;
        seasonFieldGroup = FieldGroup.CreateCommon();
    }

    static void Switch(GameplayInterfaceState newState, QuestData? questData)
    {
        state = newState;
        activity = questData;
        onCurrentActivityChanged?.Invoke(questData);
    }
}
