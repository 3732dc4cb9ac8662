using Kestova.Game.Board;
using Kestova.Game.Progress;
using Kestova.Game.Screens;

namespace Kestova.Game.Activities;

/// <summary>Puts an activity's field onto the board, and takes the player off it when the activity is over.</summary>
public sealed class GameFieldLoader(MainSceneParts scene) : Component
{
    const string IDENTIFIER_FOR_SAVE = "3.4";

    GameplayScene Gameplay => scene.Gameplay;

    public static QuestIdentifier IdentifierOf(string instanceId) => new() { configVersion = IDENTIFIER_FOR_SAVE, questStrID = instanceId };

    /// <summary>What is saved on the activity's board.</summary>
    public static List<ItemDataSave> ReadSave(string instanceId) => new GameStateSave(IdentifierOf(instanceId).FullID).GetFieldData();

    public static void DeleteSave(string instanceId)
    {
        var save = new GameStateSave(IdentifierOf(instanceId).FullID);
        save.field.AddRange(save.GetFieldData());
        save.DeleteFieldSave();
    }

    /// <param name="host">The customer on the card of its order.</param>
    public void Load(Activity activity, Sprite? host, Action? onShown)
    {
        if (activity.FieldData is { } field) scene.Navigation.OpenField(() => LoadActivityLevel(new(activity), field, host), onShown);
        else Log.Error(new InfoException($"Activity don't have a level: {activity.ID}"));
    }

    /// <summary>Goes to the jobs tab if the activity's field is open or about to open.</summary>
    /// <param name="onLeft">Called when nothing of the field runs any more.</param>
    public void Leave(Activity activity, Action? onLeft = null) => Run(Leaving(activity.instanceID, onLeft));

    /// <summary>Deletes the board's save now, in case the game ends, and again once its items can no longer write to it.</summary>
    public void Discard(Activity activity)
    {
        DeleteSave(activity.instanceID);
        Leave(activity, () =>
        {
            var loaded = scene.GameState.gameStateSave;
            if (loaded.questIdx == IdentifierOf(activity.instanceID).FullID) loaded.DeleteFieldSave();
            else DeleteSave(activity.instanceID);
        });
    }

    static bool IsSwitching() => GameScreensTranslator.CurrentGameScreen is GameScreen.openingGameplayInProgress;

    void LoadActivityLevel(QuestData quest, FieldData field, Sprite? host)
    {
        var group = quest.fieldGroup;
        Gameplay.boardRewards.SetField(group, hasRewards: group.Type is FieldGroup.FIELD_TYPE_WORKSHOPS || group.IsHolidaySidejob);
        GameplayInterfaceManager.SetActivity(quest);
        Gameplay.board.LoadLevel(field, quest.identifier.FullID, quest.activity.levelLayout);
        Goal order = new() { id = QuestData.QUEST_GOAL_ID, clientImage = host, goalTarget = [.. quest.activity.Goals] };
        Gameplay.goalsController.SetCurrentGoals(quest.activity.Goals.Count > 0 ? [order] : []);
        Gameplay.goalsController.UpdateGoals(true);
    }

    IEnumerator<Wait> Leaving(string instanceId, Action? onLeft)
    {
        while (IsSwitching() || GameplayInterfaceManager.SelectedActivtiy?.instanceID == instanceId)
        {
            if (!IsSwitching()) scene.Navigation.OpenTab(TabIds.Activities);
            yield return Wait.NextFrame;
        }

        onLeft?.Invoke();
    }
}
