using Kestova.Game.Config;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Lets the player meet each new kind of container on the screen of a board; one that was merged, when the merge is over.</summary>
public sealed class ContainerIntroductions(GameplayScene scene) : Component
{
    const ModalWindowsTriggerType Merged = ModalWindowsTriggerType.MergeWithNewContainerOrTreasuresAlbum;

    readonly NewContainerPopupInit popup = new();

    protected override void Created() => Node.Add(popup);

    /// <summary>The scene is complete by now.</summary>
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
