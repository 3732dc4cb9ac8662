using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>The red dot for new orders in earlier seasons. Its seen state is saved.</summary>
public sealed class RedDotSeasons : Component
{
    public const string TRIGGERED_STORAGE_KEY = "RedDotSeasons.Triggered";

    FieldGroup fieldGroup = FieldGroup.CreateCommon();

    public static Node Build(Layout layout)
    {
        var dot = RedDot.Build(layout);
        dot.Add(new RedDotSeasons());
        return dot;
    }

    /// <summary>Marks the dot as unseen again. Visible dots change on their next update.</summary>
    public static void ResetForFieldType(FieldGroup fieldGroup)
    {
        DataStorage.SetInt(TRIGGERED_STORAGE_KEY + fieldGroup, 0, false);
        DataStorage.Save(false);
    }

    /// <param name="fieldGroup">The season to watch; the common field means all seasons.</param>
    public void Init(FieldGroup fieldGroup)
    {
        this.fieldGroup = fieldGroup;
        UpdateState();
    }

    public void UpdateState() => Node.Active = DataStorage.GetInt(TRIGGERED_STORAGE_KEY + fieldGroup, false, 0) != 1;

    /// <summary>Marks the dot as seen.</summary>
    public void Trigger()
    {
        DataStorage.SetInt(TRIGGERED_STORAGE_KEY + fieldGroup, 1, false);
        UpdateState();
    }
}
