/*
 * Decides whether a received container deserves the popup, and remembers which kinds have had it.
 * Show records the container and CheckShownConditions looks it up among the items on the board,
 * leaving the result in newContainerItemData for ShowWindow. A container from a merge isn't opened
 * by Show: IsReadyToShow repeats the check later, and ShowWindow follows. A kind is saved as
 * introduced only after the view has really opened, and hiding the view clears the pending
 * container.
 */
using Kestova.Game.Config;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using Kestova.Game.Workshops;

namespace Kestova.Game.Board;

/// <summary>Introduces each kind of container once, when the player first has one.</summary>
public sealed class NewContainerPopupInit() : PopupInstantiateAsync<NewContainerPopupView>(NewContainerPopupView.Build), IPriorityWindow
{
    const string KEY = "NewContainerPopupInit.processed_items";
    const string Fridge = "fridge";

    /// <summary>The first tutorial has introduced the fridge already.</summary>
    const int KnownFridge = 3;

    /// <summary>The containers that have already been introduced.</summary>
    ItemsHashSet processedItems = [];

    FieldGroup lastFieldGroup;
    /// <summary>
    /// The container that passed the last check, or null if there is nothing to show.
    /// CheckShownConditions sets it, so ShowWindow does nothing without a successful check before
    /// it.
    /// </summary>
    ItemData? newContainerItemData;
    ModalWindowsTriggerType currentTriggerType;
    Action<ModalWindowsTriggerType>? windowHide;

    public event Action? onShow;

    public event Action? onHide;

    public string lastChainType { get; set; } = Fridge;

    public int lastOrder { get; set; }

    /// <param name="items">The items that the player already had, which get no popup.</param>
    public void Init(ItemsHashSet items)
    {
        // A saved set wins over the given items, which only seed the first run. If the key exists
        // but reads as null, the set starts empty.
        processedItems = DataStorage.HasKey(KEY)
            ? DataStorage.GetObject<ItemsHashSet>(KEY, JsonUtil.SerializerMode.Default, deviceSpecific: false) ?? []
            : [.. items];
        // Only changes the set in memory; it is stored with the next container that is marked as
        // shown.
        if (FTUEMergeFridgesV2.NotCompleted && !processedItems.Contains(Fridge, KnownFridge)) processedItems.Add(Fridge, KnownFridge);
    }

    /// <summary>Called for a received container. One from a merge waits in the window queue.</summary>
    public void Show(string chainType, FieldGroup fieldGroup, int order, bool fromMerge, bool runtime)
    {
        (lastChainType, lastOrder, lastFieldGroup) = (chainType, order, fieldGroup);
        // The check comes first because it also refreshes newContainerItemData, even for a
        // container that isn't opened here.
        if (CheckShownConditions() && runtime && !fromMerge) ShowWindow(ModalWindowsTriggerType.None);
    }

    public ModalWindows GetID(ModalWindowsTriggerType triggerType) => ModalWindows.NewContainerPopup;

    public bool IsReadyToShow(ModalWindowsTriggerType triggerType) => CheckShownConditions();

    public void ShowWindow(ModalWindowsTriggerType triggerType)
    {
        // Kept in a local, as the field may have changed by the time GetView calls back.
        if (newContainerItemData is not { } container) return;
        GetView(popup =>
        {
            currentTriggerType = triggerType;
            // A refused popup isn't marked, so the container can still be introduced later.
            if (popup.Show(container)) MarkAsShown(container);
        });
    }

    /// <summary>
    /// Replaces the previous listener, unlike a subscription to onHide.
    /// </summary>
    public void AddOnHideListener(Action<ModalWindowsTriggerType> onHide) => windowHide = onHide;

    protected override void Prepare(NewContainerPopupView view) => view.Init(() => onShow?.Invoke(), NotifyHidden);

    void MarkAsShown(ItemData container)
    {
        processedItems.Add(container.ChainName, container.Order);
        DataStorage.SetObject(KEY, processedItems, deviceSpecific: false);
        DataStorage.Save(false);
    }

    void NotifyHidden()
    {
        // Cleared before the callbacks, so that a container found during one of them isn't wiped.
        newContainerItemData = null;
        windowHide?.Invoke(currentTriggerType);
        onHide?.Invoke();
    }

    bool CheckShownConditions()
    {
        newContainerItemData = null;
        if (View is { AnimationInProgress: true } || !TutorialsAllowIt()) return false;
        if (IsThereInExceptionList() || processedItems.Contains(lastChainType, lastOrder)) return false;
        if (FindContainer() is not { } container)
        {
            DebugEx.LogError(LogModule.GameState, $"Unknown Item in New Container Popup : chain type {lastChainType}, order {lastOrder}");
            return false;
        }

        if (container.fieldGroup.Type is FieldGroup.FIELD_TYPE_SIDEJOBS) return false;
        if (container.itemType is not (ItemType.container or ItemType.containerPredictable)) return false;
        newContainerItemData = container;
        return true;
    }

    /// <summary>
    /// A running tutorial blocks the popup unless it is the unfinished MergeFridgesV2. With none
    /// running, the tutorials must be completed.
    /// </summary>
    static bool TutorialsAllowIt() => FTUEManager.instance is { HasActiveFtue: true } tutorials
        ? tutorials.activeFtue is EnumFtue.MergeFridgesV2 && FTUEMergeFridgesV2.NotCompleted
        : FTUECompleteLevelController.FTUEIsCompleted;

    /// <summary>
    /// In a workshop its config decides by subtype; elsewhere only the fridge of order 3 is
    /// excluded.
    /// </summary>
    bool IsThereInExceptionList() => lastFieldGroup.Type is FieldGroup.FIELD_TYPE_WORKSHOPS
        ? !WorkshopConfig.HasNewContainerPopup(lastFieldGroup.Subtype)
        : lastChainType == Fridge && lastOrder == KnownFridge;

    /// <summary>
    /// Matches by chain and order, so it may return another item of the same kind. Locked and boxed
    /// items don't count.
    /// </summary>
    ItemData? FindContainer() => Array.Find(ResourcesPack.instance.runtimeItemObjects, item =>
        item is { isLocked: false, currentItemData: { itemType: not (ItemType.rewardsBox or ItemType.boxed) } data }
        && data.ChainName == lastChainType
        && data.Order == lastOrder)?.currentItemData;
}
