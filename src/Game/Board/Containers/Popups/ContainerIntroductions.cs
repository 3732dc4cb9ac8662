using Kestova.Game.Config;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Lets the player meet each new kind of container on the screen of a board; one that was merged, when the merge is over.</summary>
public sealed class ContainerIntroductions(GameplayScene scene) : Component
{
    readonly NewContainerPopupInit popup = new();
    bool isMerged;

    protected override void Created() => Node.Add(popup);

    /// <summary>The scene is complete by now.</summary>
    protected override void Started()
    {
        popup.Init(ResourcesPack.instance.runtimeItemObjects, scene.receivedItemsController.receivedItems);
        scene.receivedItemsController.OnReceivedNewContainer += Introduce;
        scene.gameState.merge += IntroduceMerged;
    }

    void Introduce(string chainName, FieldGroup fieldGroup, int order, bool fromMerge, bool runtime)
    {
        isMerged = fromMerge;
        popup.Show(chainName, fieldGroup, order, fromMerge, runtime);
    }

    void IntroduceMerged()
    {
        if (!isMerged) return;
        isMerged = false;
        const ModalWindowsTriggerType Trigger = ModalWindowsTriggerType.MergeWithNewContainerOrTreasuresAlbum;
        if (popup.IsReadyToShow(Trigger)) popup.ShowWindow(Trigger);
    }
}
