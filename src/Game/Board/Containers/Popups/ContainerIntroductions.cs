using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Shows the popup for each new kind of container on the board; after a merge, it waits for the animation.</summary>
public sealed class ContainerIntroductions(GameplayScene scene) : Component
{
    const ModalWindowsTriggerType Merged = ModalWindowsTriggerType.MergeWithNewContainerOrTreasuresAlbum;

    public NewContainerPopupInit Popup { get; } = new();

    protected override void Created() => Node.Add(Popup);

    /// <summary>Runs once the rest of the scene has been created.</summary>
    protected override void Started()
    {
        Popup.Init(scene.receivedItemsController.receivedItems);
        scene.receivedItemsController.OnReceivedNewContainer += Popup.Show;
        scene.gameState.merge += IntroduceMerged;
        ModalWindowsPriorityManager.AddListener(Popup, Merged);
    }

    void IntroduceMerged()
    {
        if (Popup.IsReadyToShow(Merged)) ModalWindowsPriorityManager.CallTrigger(Merged);
    }
}
