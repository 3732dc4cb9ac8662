/*
 * Swaps the built-in content of activity variants for remote content, and can take it back.
 * TryApply undoes an earlier run, imports the shared treasure reward pools, then passes each entry
 * of the activities document to Apply, which runs one configurator for each kind of content the
 * entry names. ResetConfigs relies on the configurators kept from that run to undo their work. A
 * refused import marks its variant as failed and the loop goes on, whereas a missing document or
 * an empty or repeated variant id ends TryApply with false.
 */
using Kestova.Game.Activities;
using Override = Kestova.Game.Config.BalanceDocuments.ActivitiesArtefactsOverrideConfig;

namespace Kestova.Game.Config;

/// <summary>
/// Configures activities. Each variant in the balance gets its own rewards, scores, field and goals. A variant that fails is not offered;
/// the others still apply.
/// </summary>
public sealed class ConfigGroupsActivityArtefacts : IConfigGroup
{
    const LogModule Module = LogModule.ConfigGroupsActivityArtefacts;

    readonly ResourcesPack resourcesPack;
    readonly ConfiguratorMergeTreasuresRewardsPools configuratorMergeTreasuresRewardsPools;
    /// <summary>
    /// Holds the configurators whose import was tried, even if it failed, for ResetConfigs to undo.
    /// Its keys also tell IsNew which variants were seen.
    /// </summary>
    readonly Dictionary<string, List<IConfigurator>> configuratorsPerVariant = [];

    public ConfigGroupsActivityArtefacts(ResourcesPack resourcesPack)
    {
        this.resourcesPack = resourcesPack;
        configuratorMergeTreasuresRewardsPools = new(Artefacts.rewardsBalance);
        BalanceDocuments.LegacyRewards.Bind();
        BalanceDocuments.Activities.Bind();
        BalanceDocuments.ActivityRewards.Bind();
        BalanceDocuments.ActivityScores.Bind();
        BalanceDocuments.ActivityFields.Bind();
        BalanceDocuments.SideJobGoals.Bind();
        BalanceDocuments.TreasurePools.Bind();
        BalanceDocuments.TreasureTasks.Bind();
        SidejobRewardsRemoteConfig.BindConfig();
        ChestsRemoteConfig.BindConfig();
    }

    ArtefactsConfig Artefacts => resourcesPack.artefactsConfig;

    public bool TryApply(out string errorMessage)
    {
        // Must come first: it also empties the dictionary of variants, without which a second call
        // would reject each variant as duplicated.
        ResetConfigs();
        Artefacts.rewardsBalance.InitSidejobRewards();
        ImportRewardPools();
        errorMessage = "";
        if (BalanceDocuments.Activities.Read() is not { } overrides)
        {
            errorMessage = $"{BalanceDocuments.Activities.Key} is null or invalid";
            DebugEx.LogError(Module, errorMessage);
            return false;
        }

        foreach (var entry in overrides)
        {
            // A bad id stops the loop: entries before it stay applied, those after it are not
            // reached, and the whole group counts as not applied.
            if (!IsNew(entry.variant_id, out errorMessage)) return false;
            Apply(entry, configuratorsPerVariant[entry.variant_id] = []);
        }

        DebugEx.Log(Module, "Successfully imported all configurations");
        return true;
    }

    /// <summary>Restores the built-in content of all activities.</summary>
    public void ResetConfigs()
    {
        configuratorMergeTreasuresRewardsPools.ResetConfig();
        foreach (var configurator in configuratorsPerVariant.Values.SelectMany(static list => list))
        {
            DebugEx.Log(Module, $"Resetting configurator: {configurator.GetType().Name}");
            configurator.ResetConfig();
        }

        configuratorsPerVariant.Clear();
        Artefacts.ResetFailedVariants();
    }

    void ImportRewardPools()
    {
        // The id is empty because this configurator ignores it and imports every pool in the
        // document.
        if (configuratorMergeTreasuresRewardsPools.ImportConfig("", out var error)) return;
        DebugEx.LogException(Module, $"MT Reward Pool import fail: {error}");
        // The import stops at the first refused pool with the earlier ones already set, so they
        // are reset too. The variants are still imported afterwards.
        configuratorMergeTreasuresRewardsPools.ResetConfig();
    }

    bool IsNew(string variantId, out string errorMessage)
    {
        errorMessage = "";
        if (variantId.Length == 0)
        {
            errorMessage = $"{BalanceDocuments.Activities.Key} is missing variant ID";
            DebugEx.LogException(Module, errorMessage);
        }
        else if (configuratorsPerVariant.ContainsKey(variantId))
        {
            errorMessage = $"Variant ID duplicated: {variantId}";
            MarkVariantAsFailed(errorMessage, variantId);
        }

        return errorMessage.Length == 0;
    }

    /// <summary>
    /// Runs the imports in order and stops at the first failure. With rewards "r1", no scores and a
    /// refused field "f1", the rewards are set, the scores pass as nothing to do, the field marks
    /// the variant as failed and the goals are not tried. The rewards stay set until ResetConfigs.
    /// </summary>
    void Apply(Override entry, List<IConfigurator> configurators)
    {
        var id = entry.variant_id;
        _ = ImportRewards(entry, configurators)
            && Import(new ConfiguratorActivityScores(Artefacts, id), entry.score_balance_id, "scores")
            && Import(new ConfiguratorActivityField(resourcesPack, id), entry.field_id, "fields")
            && Import(new ConfiguratorSideJobGoals(Artefacts, id), entry.goals_id, "SJ goals");

        bool Import(IConfigurator configurator, string configId, string kind)
        {
            if (configId.Length == 0) return true;
            // Added before the import, so that a reset also covers an import that failed halfway.
            configurators.Add(configurator);
            if (configurator.ImportConfig(configId, out var error)) return true;
            MarkVariantAsFailed($"Failed to import {kind} config: {configId} {error}", id);
            return false;
        }
    }

    /// <summary>Binds the variant to remote rewards or to built-in ones with the same id.</summary>
    bool ImportRewards(Override entry, List<IConfigurator> configurators)
    {
        var (id, variant, isTreasure, rewards) = (entry.rewards_id, entry.variant_id, entry.IsMergeTreasures, Artefacts.rewardsBalance);
        if (id.Length == 0) return true;
        IConfigurator configurator = isTreasure
            ? new ConfiguratorMergeTreasuresTasks(rewards, variant)
            : new ConfiguratorActivityRewards(resourcesPack, variant);
        configurators.Add(configurator);
        if (configurator.ImportConfig(id, out var error)) return true;
        // Remote rewards were refused, so built-in ones with this id are tried. The configurator
        // stays listed, and its reset clears the variant's rewards override whichever way it was
        // set.
        var isOverridden = isTreasure
            ? rewards.TryOverrideRewardsBalanceMT(id, variant, out var overrideError)
            : rewards.AddRewardsOverride(id, variant, out overrideError);
        if (isOverridden) return true;

        var failure = isTreasure ? "Failed to import mt reward id" : "Failed to import rewards config: Failed to import sj reward id";
        MarkVariantAsFailed($"{failure} {id}: {error}; override error: {overrideError}. Skipping...", variant);
        return false;
    }

    void MarkVariantAsFailed(string message, string variantId)
    {
        DebugEx.LogException(Module, message);
        Artefacts.MarkVariantAsFailed(variantId);
    }
}
