using System.Text.Json.Serialization;
using Kestova.Game.Economy;

namespace Kestova.Game.Social;

/// <summary>The settings of teams, from the remote value "social_config".</summary>
public sealed class SocialConfig : ICheckedRecord
{
    [JsonIgnore] public int SearchTeamsLimit { get; } = 50;

    [JsonIgnore] public int MembersLimit { get; } = 50;

    [JsonIgnore] public TimeSpan MailLetterExpirationTime { get; } = TimeSpan.FromDays(14);

    [JsonPropertyName("unlockLevel")] public int UnlockLevel { get; init; }

    /// <summary>In gems.</summary>
    [JsonPropertyName("teamPrice")] public int NewTeamPrice { get; init; }

    /// <summary>The hours between two energy requests of a player.</summary>
    [JsonPropertyName("requestCooldown")] public int enRequestCooldown { get; init; }

    [JsonPropertyName("requestAmountHelps")] public int MaxHelpPerRequest { get; init; }

    [JsonPropertyName("requestEnergyPerHelp")] public int EnergyPerHelp { get; init; }

    [JsonPropertyName("requestCoinsPerHelp")] public int EnRequestCoinsPerHelp { get; init; }

    /// <summary>With this much energy, energy letters can't be claimed.</summary>
    [JsonPropertyName("mailClaimCurrentEnergyLimit")] public int MailClaimCurrentEnergyLimit { get; init; }

    /// <summary>With this many unclaimed energy letters, the player can't ask for more.</summary>
    [JsonPropertyName("maxNotCollectedEnergyLetters")] public int MailLimit { get; init; }

    /// <summary>A game server refuses energy requests and gifts beyond these limits, so nobody could send any.</summary>
    public string? FindFault() =>
        Amounts.FindFault(ItemPack.COINS, EnRequestCoinsPerHelp)
        ?? Amounts.FindFault(EnergyPerHelp, "requestEnergyPerHelp", 20)
        ?? Amounts.FindFault(MaxHelpPerRequest, "requestAmountHelps", 10)
        ?? Amounts.FindFault(enRequestCooldown, "requestCooldown", 30 * 24);
}
