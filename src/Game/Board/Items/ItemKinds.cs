namespace Kestova.Game.Board;

/// <summary>What an item does when it is touched. Content names the kinds; saves count on their order.</summary>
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
