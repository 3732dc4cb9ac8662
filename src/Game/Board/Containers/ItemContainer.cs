/*
 * Turns taps into drops and keeps the container's signs in step with its charges. SetItemData
 * prepares the drops, the signs and the saved charges, and must run before the container is used.
 * A second tap goes from Select to Use, which checks energy and space, picks an item, raises
 * onSpawnItem, pays and then reduces the charge. The recharge timer calls ReadyToSpawn when items
 * are available again. Locking and bubbling both go through SetActiveContainerEffects, and
 * subclasses change the behaviour by overriding these steps.
 */
using System.Globalization;
using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Config;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>A container that drops one item per tap for energy, and recharges when its charges are used up.</summary>
public partial class ItemContainer : ItemMerging, IBoosterSpeedup, IContainerIsEmpty, IOutOfEnergyTrigger, IEnergyConsumption
{
    const string CONTAINER_PREDEFINED_INDEX = "ProfileStorage_containerPredefinedIndex";

    /// <summary>From this chain position on, tutorials explain recharging instead of merging containers.</summary>
    const int LastMergingTutorial = 5;

    /// <summary>
    /// An entry may be null; TryGetPredefined then counts it as given and lets the normal draw
    /// choose.
    /// </summary>
    ItemObject?[] predefinedItems = [];

    /// <summary>Raised with the dropped item and its target cell.</summary>
    public event Action<ItemData, Cell>? onSpawnItem;

    /// <summary>
    /// Invoked by BecomeEmpty after the last charge is used up, not at the end of each charge.
    /// </summary>
    public Action? containerIsEmpty { get; set; }

    public Action<Action>? useContainerWithoutEnergy { get; set; }

    public Action? selectEmptyContainerWithoutEnergy { get; set; }

    public Action? buttonSpeedUpEnergyTrigger { get; set; }

    /// <summary>Whether the current charge has something left.</summary>
    public virtual bool hasCapacity => currentChargeData.capacity > 0;

    public virtual int itemsReadyToSpawn => currentChargeData.capacity;

    /// <summary>
    /// Null until BuildView has run, so SetItemData and the effect methods need the view to be
    /// built first.
    /// </summary>
    private protected ContainerIndicators Signs { get; private set; } = null!;

    private protected ContainerDrops Drops { get; private set; } = new(new());

    /// <summary>
    /// Gates taps and the start of a recharge; StopTimerRoutine also reads it to decide whether the
    /// stored timer is cancelled.
    /// </summary>
    private protected bool CanWork => !isLocked && !isItBubble;

    public override void SetItemData(ItemData data)
    {
        base.SetItemData(data);
        // The drops must be replaced before SetUpCharges, because that resumes the saved timer and
        // can already call ReadyToSpawn, which a subclass may use to start dropping.
        Drops = new(data);
        predefinedItems = data.predefinedItems ?? [];
        Signs.HideAll();
        Signs.Sparkles.Initialize();
        SetUpCharges(data);
        if (hasCapacity && CanWork) ShowReady();
        TryToStartChargeTimer();
    }

    public override void Select(bool withAnim, Vector2 delta)
    {
        var isActivated = IsSecondTap(withAnim);
        if (!CanWork) return;
        NotifyTutorials();
        // An empty container reacts to the first tap too, as RefuseEmpty can offer energy without
        // a second one.
        if (!hasCapacity) RefuseEmpty(isActivated);
        else if (isActivated) Use(delta);
    }

    /// <summary>Picks the next drop; null if the container has no contents.</summary>
    public virtual ItemData? SelectItemToSpawn(EnergyConsumptionMode mode)
    {
        // The fixed sequence comes before the draw, and a negative index from the draw means that
        // only the default drop is left to give, which may be null.
        if (TryGetPredefined(out var predefined)) return predefined;
        var index = Drops.Draw();
        if (index < 0)
        {
            Haptic.Play(Haptic.HapticType.ImpactLight);
            return Drops.Default;
        }

        if (SelectItemDataToSpawn(index, out var drop, out var rare, mode)) return drop;
        ContainerDrops.PlayHaptic(rare);
        return Drops.Default;
    }

    /// <summary>Resolves a drawn index to an item; returns false for an unknown mode.</summary>
    public bool SelectItemDataToSpawn(int index, out ItemData drop, out bool rare, EnergyConsumptionMode mode)
    {
        rare = Drops.IsRare(index);
        return Drops.TryResolve(index, mode, out drop);
    }

    public int GetActivationCostEnergy(EnergyConsumptionMode mode) => Drops.GetActivationCostEnergy(mode);

    public virtual void OnEnergyConsumptionChanged(EnergyConsumptionMode mode)
    {
        // RestoreTimer sets isInited, so a mode change before the charges are set up leaves the
        // signs alone.
        if (isInited) Signs.SetMode(Drops.Shown(mode));
    }

    /// <summary>Overrides the first drops of a tutorial's container.</summary>
    internal void SetPredefinedDrops(string[] codes) =>
        predefinedItems = Array.ConvertAll(codes, ResourcesPack.instance.GetItemObjectByCode);

    /// <summary>
    /// C# lets only the declaring class raise an event, so subclasses such as
    /// ItemAutoSpawnContainer report their drops through this method.
    /// </summary>
    public void OnSpawnItem(ItemData data, Cell cell) => onSpawnItem?.Invoke(data, cell);

    /// <summary>How many items of its fixed sequence a tutorial's container has given.</summary>
    public static int GetContainerPredefinedIndex(int containerId) => DataStorage.GetCount(PredefinedKey(containerId), deviceSpecific: false);

    public static void SetContainerPredefinedIndex(int containerId, int value) => DataStorage.SetInt(PredefinedKey(containerId), value, deviceSpecific: false);

    public static void ResetContainerPredefinedIndex(int containerId) => DataStorage.DeleteKey(PredefinedKey(containerId));

    public override void SetLockedState(bool isLocked)
    {
        base.SetLockedState(isLocked);
        // Starting and stopping the timer depend on CanWork, so the base call has to update the
        // state first.
        SetActiveContainerEffects(isLocked);
    }

    public override void SetActiveBubble(bool isActive, int timer, Action? createCoin)
    {
        base.SetActiveBubble(isActive, timer, createCoin);
        SetActiveContainerEffects(isActive);
    }

    /// <param name="isLocked">Whether the container is blocked from use.</param>
    public virtual void SetActiveContainerEffects(bool isLocked)
    {
        if (isLocked)
        {
            Signs.HideReady();
            // When CanWork is false this also cancels the stored timer, so the time already waited
            // is not kept for later.
            StopTimerRoutine();
            return;
        }

        if (hasCapacity) ShowReady();
        // Begins a wait of the full wait.Length, unless one is running, the container is full or
        // it still can't work.
        TryToStartChargeTimer();
    }

    /// <summary>
    /// Called when a recharge has ended, now or while the game was away, and the energy badge isn't
    /// active yet.
    /// </summary>
    public virtual void ReadyToSpawn() => ShowReady();

    public virtual void StartEnergyAnimation() => Signs.Energy.Show();

    /// <summary>Shows the recharge clock.</summary>
    public virtual void ShowTimerIndicator()
    {
        Signs.HideReady();
        if (!Signs.Clock.SetEnabled(true)) Signs.Clock.SetEnabledAfterAnimation();
    }

    public virtual void Restore() => RestoreTimer();

    public override void RemoveTweensRoutines()
    {
        base.RemoveTweensRoutines();
        Signs.Energy.Hide();
        // For a container that can work this leaves the stored timer in place, so RestoreTimer can
        // count the time that passes meanwhile.
        StopTimerRoutine();
    }

    public override void Hide()
    {
        base.Hide();
        wait.Stop();
        Signs.HideAll();
        // Listeners don't survive hiding; whoever shows the container again has to subscribe anew.
        speedUpCostUpdate = null;
        onSpawnItem = null;
    }

    private protected override void BuildView()
    {
        base.BuildView();
        Signs = new(Node);
        Node.Add(wait);
    }

    /// <summary>A tutorial's container drops a fixed sequence first.</summary>
    private protected bool TryGetPredefined(out ItemData? predefined)
    {
        predefined = null;
        // With three predefined items, the stored index gives entries 0, 1 and 2; at 3 the
        // sequence is over and the normal draw takes over.
        if (!isFtue || predefinedItems.Length == 0) return false;
        var index = GetContainerPredefinedIndex(id);
        if (index >= predefinedItems.Length) return false;
        // The index moves on before the entry is examined, so a null entry can't block the
        // sequence.
        SetContainerPredefinedIndex(id, index + 1);
        predefined = predefinedItems[index]?.currentItemData;
        return predefined is not null;
    }

    /// <summary>
    /// The invariant culture gives an id the same key under any device language; id 42 ends the key
    /// in "42".
    /// </summary>
    static string PredefinedKey(int containerId) => string.Create(CultureInfo.InvariantCulture, $"{CONTAINER_PREDEFINED_INDEX}{containerId}");

    void ShowReady()
    {
        StartEnergyAnimation();
        Signs.Sparkles.Show();
    }

    void RefuseEmpty(bool isActivated)
    {
        if (isActivated)
        {
            SoundController.PlaySound(Tracks.Refused);
            Haptic.Play(Haptic.HapticType.Warning);
        }

        // Runs on any tap, but only when the recharge is priced in energy and the player has less
        // than that price.
        if (price.IsEnergy && ProfileStorage.numEnergy < price.Energy) selectEmptyContainerWithoutEnergy?.Invoke();
    }

    void Use(Vector2 delta)
    {
        var mode = ContainerDataStorage.EnergyConsumptionMode;
        var cost = GetActivationCostEnergy(mode);
        if (!ContainerEnergy.IsEnough(cost))
        {
            ContainerEnergy.Request(this);
            return;
        }

        if (GetNearestFreeCell?.Invoke(delta, Cell!) is not { } cell)
        {
            UIPoppingAlert.ShowMessage(Stage.Pointer.Position, AlertType.boardFull);
            return;
        }

        // Picking comes after the energy and space checks because it can use up a step of the
        // fixed sequence or of a subclass's stored draw, which a refused tap must not do.
        if (SelectItemToSpawn(mode) is not { } drop)
        {
            DebugEx.LogError(LogModule.GameState, $"The container {GetItemCode()} holds nothing, so it gave nothing and took no energy.");
            return;
        }

        Squeeze(0.2f, 0.45f);
        OnSpawnItem(drop, cell);
        ContainerEnergy.PayForDrop(cost);
        ReduceContainerCapacity();
    }

    void NotifyTutorials()
    {
        if (itemData.Order < LastMergingTutorial)
        {
            FTUEMergeFridges.TryCallTrigger(this, null);
            FTUEMergeFridgesV2.TryComplete(this);
        }
        else
        {
            // BecomeEmpty also leads here, and the capacity passed is then zero or less.
            FTUESpeedUp.TriggerFTUE(itemData.itemType, itemData.Order, currentChargeData.capacity, coordinates);
        }
    }
}
