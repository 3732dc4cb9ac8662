/*
 * Guides the player from a container on the board to its information popup and on to a button
 * inside. Hiding the introduction popup calls the trigger, and IsDue then checks that it last
 * showed this container and that one is on the board. Script compares popupsShown with an earlier
 * value to see the popup shown again.
 */
using Kestova.Game.Board;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Explains the information popup with the second container that the player gets.</summary>
public sealed class FTUENewItem() : ScriptedTutorial(EnumFtue.NewItem, ModalWindows.ftue_newitem, "newitem_step_")
{
    const string ITEM_CHAIN = nameof(ChainType.toaster);
    const int ITEM_ORDER = 3;

    int popupsShown;

    protected override bool IsDone { get => ProfileStorage.ftueNewItem; set => ProfileStorage.ftueNewItem = value; }

    protected override bool IsDue =>
        IsAtBoard && Gameplay.introductions.Popup is { lastChainType: ITEM_CHAIN, lastOrder: ITEM_ORDER } && ContainerCell is not null;

    Cell? ContainerCell => Scene.Board.GetCells().OfType<Cell>()
        .FirstOrDefault(static cell => cell.item is { interactable: true, isItBubble: false, chainName: ITEM_CHAIN, itemData.Order: ITEM_ORDER });

    protected internal override void SetupInstance()
    {
        Gameplay.introductions.Popup.onHide += static () => ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.FTUENewItem);
        Scene.InfoPopup.onShow += () => popupsShown++;
    }

    protected override IEnumerator<Wait> Script()
    {
        yield return SelectItem(ContainerCell!, "ftue_text_new_item_0");
        yield return OpenInformation("ftue_text_new_item_1");
        PassStep();

        // The count is read once the popup is open, so its own opening doesn't end the step. With
        // 2 noted here, the next showing makes it 3 and ends the step.
        var (popup, shown) = (Opened<InfoPopupView>()!, popupsShown);
        KeepOpen(popup);
        yield return Press(popup.GetRTForFTUENewItem(), "ftue_text_new_item_2", until: () => popupsShown > shown);
    }
}
