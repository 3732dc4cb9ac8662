using Kestova.Game.Screens;

namespace Kestova.Game.Progress;

/// <summary>Holds the popup that the experience bar opens.</summary>
public sealed class PlayerLevelFeature : Feature
{
    public ReputationPopupInit Popup { get; } = new();

    protected override void Created() => AddPopup(Popup);
}
