namespace Kestova.Game.Tutorials;

/// <summary>The version of the tutorial that shows a text at every stage.</summary>
public sealed class FTUECompleteLevelV2 : CompleteLevelTutorial
{
    const string SAVE_COMPLETE_LEVEL = "ftue_complete_level";

    public override EnumFtue ftueType => EnumFtue.CompleteLevelV2;

    protected override Place Reached
    {
        get => (Place)DataStorage.GetInt(SAVE_COMPLETE_LEVEL, true, 0);
        set
        {
            DataStorage.SetInt(SAVE_COMPLETE_LEVEL, (int)value, true);
            DataStorage.Save(false);
        }
    }
}
