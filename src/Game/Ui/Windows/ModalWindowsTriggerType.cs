/*
 * Tells a window which moment made the queue open it. QueuedWindow hands the same value back when
 * it releases the queue, and None, the value of an unset field, means that no queue is waiting.
 */
namespace Kestova.Game.Ui;

/// <summary>The moments at which windows may open by themselves.</summary>
public enum ModalWindowsTriggerType
{
    None,
    AppStart,
    LevelComplete,
    EnteredHomeTab,
    ReadyForFirstFtue,
    GotTimedChestOnField,
    OrdersPopupOpened,
    OrdersPopupAllGoalsClear,
    SpeedUpFtueFridgeEmptied,
    ActivitiesDistributed,
    GotTwoFridgesOnField,
    OrderReadyPopupShown,
    OrderReadyPopupHidden,
    MergeWithNewContainerOrTreasuresAlbum,
    EnterOnGameField,
    FTUEStorage,
    FTUENewItem,
    FTUEBubbles,
    FTUEEnergyContainer,
    AddedItemInRewardBox,
    FTUEOutOfEnergy,
    FTUEFlashSale,
    InterstitialAdClosed,
}
