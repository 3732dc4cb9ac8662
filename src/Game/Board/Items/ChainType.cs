namespace Kestova.Game.Board;

/// <summary>The legacy numeric ids of chains in old saves. Newer data uses the chain's name.</summary>
public enum ChainType
{
    fridge = 0,
    dairy = 2,
    toaster = 3,
    chestClassic = 11,
    rewardsBox = 15,
    stimulusChest = 63,
    energygenerator = 468,
    genCharge = 469,
}
