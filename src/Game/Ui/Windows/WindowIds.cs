namespace Kestova.Game.Ui;

/// <summary>
/// The names under which remote values and the store know the windows. Those without one, mostly tutorials, have no
/// cooldown and no limit, and keep their place among the others.
/// </summary>
static class WindowIds
{
    public static string? Of(ModalWindows window) => window switch
    {
        ModalWindows.ForceUpdatePopup => "force_update_soft",
        ModalWindows.SpecialOfferPopup => "special_offer_1",
        ModalWindows.AlbumOffer => "album_offer_active",
        ModalWindows.AlbumStart => "album_start",
        ModalWindows.AlbumFTUE => "album_ftue",
        ModalWindows.MergeTreasuresKeepPlayingPopup => "merge_treasures_progress",
        ModalWindows.SidejobStartKeepPlayingPopup => "sidejob_start",
        ModalWindows.SidejobResultPopup => "sidejob_results",
        ModalWindows.WorkshopStartKeepPlayingPopup => "workshop_start",
        ModalWindows.WorkshopResultsPopup => "workshop_results",
        ModalWindows.TowerOfFortuneEntryPopup => "tof_entry",
        ModalWindows.daily_challenge_popup => "daily_challenge",
        ModalWindows.live_ops_offer or ModalWindows.ftue_reward_box_v2 or ModalWindows.ftue_out_of_energy or ModalWindows.ftue_flash_sale => null,
        _ => IsNamedLikeItsId(window) ? window.ToString() : null,
    };

    /// <summary>Below 0 for a window that comes after all others.</summary>
    public static int IndexWithoutId(ModalWindows window) => window switch
    {
        ModalWindows.FTUEFirst => 1,
        ModalWindows.FTUESidejob => 3,
        ModalWindows.FTUEFirstWorkshop => 4,
        ModalWindows.FTUEMenuChestFirst => 5,
        ModalWindows.FTUEPlayerLevelup => 6,
        ModalWindows.FTUEMenuChestLevel => 7,
        ModalWindows.FTUEMenuChestStar => 8,
        ModalWindows.FTUENewSeason => 9,
        ModalWindows.FTUETeamsReady => 10,
        ModalWindows.NewContainerPopup => 20,
        ModalWindows.live_ops_offer => 21,
        _ => -1,
    };

    static bool IsNamedLikeItsId(ModalWindows window) =>
        window >= ModalWindows.thanksgiving_offer && window is not (ModalWindows.NewContainerPopup or ModalWindows.AlbumChestScreen);
}
