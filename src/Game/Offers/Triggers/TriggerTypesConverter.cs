/*
 * Maps shortages, window triggers and configured type strings onto EntryPoint, the common value by
 * which trigger groups are asked for offers. GetEntryPoint takes a type string, finds out which of
 * the three kinds it is, and hands it to the matching method. The mappings hold no state, and
 * several sources may share an entry point, so a result can't be traced back to one source.
 */
using Kestova.Game.Ui;
using static Kestova.Analytics.EnumNotEnoughTrigger;

namespace Kestova.Game.Offers;

/// <summary>
/// Translates the game's other names for moments of play into entry points; <see cref="EntryPoint.None"/> where there is none.
/// </summary>
public static class TriggerTypesConverter
{
    /// <summary>
    /// The first arm compares underlying enum values, so the numbering of EnumNotEnoughTrigger
    /// matters: a member whose value falls between the two bounds, both included, counts as a lack
    /// of gems. The other arms match named members, and a value that no arm covers gives None.
    /// </summary>
    public static EntryPoint GetEntryPointFromNotEnoughTrigger(EnumNotEnoughTrigger trigger) => trigger switch
    {
        >= not_enough_gems_buy_energy and <= not_enough_gems_unlock_item => EntryPoint.NotEnoughGemsSpendAttempt,
        not_enough_energy_gems_energy_spend_attempt => EntryPoint.NotEnoughEnergySpendAttempt,
        sj_ny_containers_empty => EntryPoint.SidejobNyContainersEmpty,
        sj_vd_containers_empty => EntryPoint.SidejobVdContainersEmpty,
        sj_sd_containers_empty => EntryPoint.SidejobSdContainersEmpty,
        sj_ed_containers_empty => EntryPoint.SidejobEdContainersEmpty,
        sj_not_enough_energy_to_use_container or sj_not_enough_energy_gems_energy_spend_attempt =>
            EntryPoint.SidejobNotEnoughEnergyToUseContainer,
        sj_not_enough_energy_to_speed_up_container => EntryPoint.SidejobNotEnoughEnergyToSpeedUpContainer,
        sj_select_container_not_enough_energy_to_speed_up => EntryPoint.SidejobSelectContainerNotEnoughEnergyToSpeedUp,
        ws_not_enough_energy_to_use_container or ws_not_enough_energy_gems_energy_spend_attempt =>
            EntryPoint.WorkshopNotEnoughEnergyToUseContainer,
        ws_not_enough_energy_to_speed_up_container => EntryPoint.WorkshopNotEnoughEnergyToSpeedUpContainer,
        ws_select_container_not_enough_energy_to_speed_up => EntryPoint.WorkshopSelectContainerNotEnoughEnergyToSpeedUp,
        main_not_enough_energy_gems_energy_spend_attempt => EntryPoint.MainNotEnoughEnergyToUseContainer,
        _ => EntryPoint.None,
    };

    /// <summary>
    /// Matches exactly, case included: "debug" gives Debug, while "Debug" gives None.
    /// </summary>
    public static EntryPoint GetEntryPointFromSimpleTriggerType(string type) => type switch
    {
        "not_enough_gems_spend_attempt" => EntryPoint.NotEnoughGemsSpendAttempt,
        "not_enough_energy_spend_attempt" => EntryPoint.NotEnoughEnergySpendAttempt,
        "ws_select_container_not_enough_gems_to_speed_up" => EntryPoint.WorkshopSelectContainerNotEnoughGemsToSpeedUp,
        "sj_select_container_not_enough_gems_to_speed_up" => EntryPoint.SidejobSelectContainerNotEnoughGemsToSpeedUp,
        "main_select_container_not_enough_gems_to_speed_up" => EntryPoint.MainSelectContainerNotEnoughGemsToSpeedUp,
        "main_not_enough_energy_to_use_container" => EntryPoint.MainNotEnoughEnergyToUseContainer,
        "main_not_enough_gems_to_speed_up_container" => EntryPoint.MainNotEnoughGemsToSpeedUpContainer,
        "out_of_wof_tokens" => EntryPoint.OutOfTokens,
        "debug" => EntryPoint.Debug,
        _ => EntryPoint.None,
    };

    public static EntryPoint GetEntryPointFromModalWindowsTrigger(ModalWindowsTriggerType trigger) => trigger switch
    {
        ModalWindowsTriggerType.AppStart => EntryPoint.AppStart,
        ModalWindowsTriggerType.LevelComplete => EntryPoint.LevelComplete,
        ModalWindowsTriggerType.EnteredHomeTab => EntryPoint.HomeTab,
        ModalWindowsTriggerType.InterstitialAdClosed => EntryPoint.InterstitialAdClosed,
        _ => EntryPoint.None,
    };

    /// <summary>A trigger's "type" may be the name of a shortage, a simple type, or the name of a window trigger.</summary>
    public static EntryPoint GetEntryPoint(string type)
    {
        // The order decides: a string that parses as a shortage is settled here, even when its
        // result is None, and the later kinds aren't tried. Enum.TryParse heeds case and also
        // accepts numbers, so "7" passes as a shortage whether or not a member has that value.
        // Only strings that neither enum accepts reach the simple types.
        if (Enum.TryParse<EnumNotEnoughTrigger>(type, out var shortage)) return GetEntryPointFromNotEnoughTrigger(shortage);
        return Enum.TryParse<ModalWindowsTriggerType>(type, out var moment)
            ? GetEntryPointFromModalWindowsTrigger(moment)
            : GetEntryPointFromSimpleTriggerType(type);
    }
}
