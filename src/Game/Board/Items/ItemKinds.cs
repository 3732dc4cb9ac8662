namespace Kestova.Game.Board;

/// <summary>The kind of an item, which decides what a tap does. Content uses the names; saves depend on the order.</summary>
public enum ItemType
{
    simple,
    container,
    consumable,
    finiteContainer,
    rewardsBox,
    boxed,
    stimulusChest,
    autoSpawnContainer,
    containerPredictable,
    finiteContainerPredictable,
    chargeContainer,
    targetBooster,
    energyGenerator,
    chargeContainerPredictable,
}

public enum ConsumableType
{
    experience,
    energy,
    coins,
    gems,
    workshopExperience,
    rechargeBooster,
    endlessEnergy,
}

public enum DropType
{
    none,
    item,
    energy,
}

public enum BoosterType
{
    none,
    speedup,
    wildcard,
    divider,
}
