using Kestova.Game.Board;
using Kestova.Game.Screens;

namespace Kestova.Game.Tutorials;

/// <summary>The base of all tutorials and hints.</summary>
public abstract class FTUEController
{
    public abstract EnumFtue ftueType { get; }

    public bool IsOn => Manager.IsFtueOn(ftueType);

    /// <summary>Whether a touch on a customer opens the list of orders, even if the order is ready.</summary>
    internal virtual bool ShowsList => false;

    /// <summary>Set when the tutorial is added to the manager.</summary>
    protected internal FTUEManager Manager { get; internal set; } = null!;

    protected MainSceneParts Scene => Manager.Scene;

    protected GameplayScene Gameplay => Scene.Gameplay;

    /// <summary>Called once, when it has been added to the manager, if it is switched on.</summary>
    protected internal virtual void SetupInstance()
    {
    }

    protected Cell? At(Int2 coordinates) => Scene.GameState.GetCellByPos(coordinates);

    protected static void SendStepComplete(string prefix, int stepId) =>
        AnalyticsHub.SendEvent("ftue_step_complete", new Dictionary<string, object> { ["step_id"] = $"{prefix}{stepId}" });
}
