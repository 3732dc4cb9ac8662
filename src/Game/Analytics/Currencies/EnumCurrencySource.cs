namespace Kestova.Analytics;

/// <summary>What produced a gain. With <see cref="Custom"/>, a separate string names the source.</summary>
public enum EnumCurrencySource
{
    Unknown,
    Custom,
    GF_ItemConsumed,
    GF_ItemSold,
    Q_ItemConsumed,
    Q_ItemSold,
    GF_TopUpEnergySpecial = 7,
    Q_TopUpEnergySpecial = 9,
    Collections,
    W_TopUpEnergySpecial,
    W_ItemConsumed = 13,
    W_ItemSold,
    HP_win,
    SC_Help = 17,
    Social_CreateTeam,
    Mail,
    DCTask,
    FortuneWheel,
    MergeTreasures,
    Leaderboard,
    DCRepeatableTask,
    DCFinalChest,
    Almedia,
}
