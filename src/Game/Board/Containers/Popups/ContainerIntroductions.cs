using Kestova.Game.Config;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Shows the popup for each new kind of container on the board; after a merge, it waits for the animation.</summary>
public sealed class ContainerIntroductions(GameplayScene scene) : Component
{
    const ModalWindowsTriggerType Merged = ModalWindowsTriggerType.MergeWithNewContainerOrTreasuresAlbum;

    readonly NewContainerPopupInit popup = new();

    protected override void Created() => Node.Add(popup);

    /// <summary>Runs once the rest of the scene has been created.</summary>
    protected override void Started()
    {
        popup.Init(ResourcesPack.instance.runtimeItemObjects, scene.receivedItemsController.receivedItems);
        scene.receivedItemsController.OnReceivedNewContainer += popup.Show;
        scene.gameState.merge += IntroduceMerged;
        ModalWindowsPriorityManager.AddListener(popup, Merged);
    }

    void IntroduceMerged()
    {
        if (popup.IsReadyToShow(Merged)) ModalWindowsPriorityManager.CallTrigger(Merged);
    }
}
