/*
 * Walks the player through filling and tapping an energy generator. TryStart asks the queue of
 * windows for a turn, and Script then guides one action per yield, from taking two rewards to the
 * tap that adds energy. NoteLanding collects the cells that Script needs later, so it is
 * subscribed before the first reward is taken; CleanUp undoes that and the lock on the info popup.
 */
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Tutorials;

/// <summary>Explains the first energy generator, when it and its charge are the next two rewards.</summary>
public sealed class FTUEEnergyContainer() : ScriptedTutorial(EnumFtue.EnergyContainer, ModalWindows.ftue_energy_container, "energy_container_step_")
{
    const string ITEM_CONTAINER_CHAIN = nameof(ChainType.energygenerator), ITEM_FILL_CHAIN = nameof(ChainType.genCharge);
    const int ITEM_ORDER = 0;

    /// <summary>Where the charge and then the generator have landed.</summary>
    readonly List<Cell> landed = [];

    protected override bool IsDone { get => ProfileStorage.ftueEnergyContainer; set => ProfileStorage.ftueEnergyContainer = value; }

    /// <summary>
    /// The pattern looks at the end of the list, where the next rewards are: the last item, the
    /// charge, comes out first, then the generator.
    /// </summary>
    protected override bool IsDue => IsAtBoard && Gameplay.rewardsBox.currentFieldRewards.items
        is [.., { chainName: ITEM_CONTAINER_CHAIN, order: ITEM_ORDER }, { chainName: ITEM_FILL_CHAIN, order: ITEM_ORDER }];

    /// <summary>Called whenever the next rewards may be others, or have come into sight.</summary>
    public static void TryStart()
    {
        const ModalWindowsTriggerType trigger = ModalWindowsTriggerType.FTUEEnergyContainer;
        if (FTUEManager.Find<FTUEEnergyContainer>()?.IsReadyToShow(trigger) is true) ModalWindowsPriorityManager.CallTrigger(trigger);
    }

    protected override IEnumerator<Wait> Script()
    {
        if (!Scene.GameState.TryRemoveItemsForFTUEEnergyContainer()) yield break;
        Deselect();
        Gameplay.rewardsBox.dropItem += NoteLanding;
        yield return TakeReward(Text(0), () => landed.Count > 0);
        yield return TakeReward(Text(1), () => landed.Count > 1);

        // Index 0 is the charge and 1 the generator, in their order of landing. Swapped, the cast
        // below would throw.
        var (charge, cell) = (landed[0], landed[1]);
        var generator = (ItemEnergyGenerator)cell.item!;
        yield return SelectItem(cell, Text(2));
        yield return OpenInformation(Text(3));
        Scene.InfoPopup.SetSectionInteractable(false);
        yield return Close(Opened<InfoPopupView>()!, Text(4));
        yield return Drag(charge, cell, Text(5), generator.IsFilled);

        generator.ForceRecharge();
        // Read before the tap, so that with 20 units the step ends at 21 or more.
        var energy = ProfileStorage.numEnergy;
        yield return TapItem(cell, Text(6), () => ProfileStorage.numEnergy > energy);
        yield return Tell(Scene.Currencies.Energy, Text(7));
    }

    protected override void CleanUp()
    {
        Gameplay.rewardsBox.dropItem -= NoteLanding;
        landed.Clear();
        Scene.InfoPopup.SetSectionInteractable(true);
    }

    static string Text(int number) => $"ftue_text_energy_container_{number}";

    void NoteLanding(RewardItemData item, Cell cell, System.Numerics.Vector2 start) => landed.Add(cell);
}
