using Kestova.Game.Activities;
using Kestova.Game.Board;

namespace Kestova.Game.Screens;

/// <summary>Tracks which board is active.</summary>
public static class GameplayInterfaceManager
{
    static QuestData? activity;

    /// <summary>Raised with the activity that the player switches to; null when returning to the season.</summary>
    public static event Action<QuestData?>? onCurrentActivityChanged;

    /// <summary>Raised when the player turns to an activity's field, or from one back to the season.</summary>
    public static event Action? onScreenOrActivityChanged;

    public static GameplayInterfaceState state { get; internal set; }

    /// <summary>The field of the season that was chosen last.</summary>
    public static FieldGroup seasonFieldGroup { get; set; } = FieldGroup.CreateCommon();

    public static FieldGroup currentFieldGroup => activity?.fieldGroup ?? seasonFieldGroup;

    /// <summary>The activity whose field is open, as it stood when it was loaded.</summary>
    public static Activity? SelectedActivtiy => activity?.activity;

    /// <summary>Empty on a season's field.</summary>
    public static string currentActivityUniqueId => SelectedActivtiy?.UniqueId ?? "";

    public static void SwitchToMain() => Switch(GameplayInterfaceState.Main, null);

    public static void SetActivity(QuestData questData) =>
        Switch(questData.fieldGroup.Type == FieldGroup.FIELD_TYPE_WORKSHOPS ? GameplayInterfaceState.Workshop : GameplayInterfaceState.Quest, questData);

    public static void ResetAll()
    {
        onCurrentActivityChanged = null;
        onScreenOrActivityChanged = null;
        activity = null;
        state = GameplayInterfaceState.Main;
        seasonFieldGroup = FieldGroup.CreateCommon();
    }

    static void Switch(GameplayInterfaceState newState, QuestData? questData)
    {
        var hasChanged = newState != state || questData is not null;
        state = newState;
        activity = questData;
        onCurrentActivityChanged?.Invoke(questData);
        if (hasChanged) onScreenOrActivityChanged.Raise();
    }
}
