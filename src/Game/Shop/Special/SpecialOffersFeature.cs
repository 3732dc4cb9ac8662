/*
 * Connects the offer manager with the village: it registers one self-opening window for each
 * sequence, keeps a badge for each running offer that has a style, and opens the popup for both.
 * Purchases, level ends and expired badges all lead to UpdateBadges, which brings the badges in
 * line with SpecialOfferManager.Running.
 */
using Kestova.Game.Activities;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Purchasing;
using static Kestova.Game.Ui.ModalWindowsTriggerType;

namespace Kestova.Game.Shop;

/// <summary>Gives the running special offers their badges and popups.</summary>
public sealed class SpecialOffersFeature : Feature
{
    readonly Dictionary<SpecialOffer, OfferBadge> badges = [];
    /// <summary>
    /// Set while a popup is open, which keeps a second one from opening.
    /// </summary>
    SpecialOfferPopup? popup;

    public void Init()
    {
        for (var sequence = 0; sequence < SpecialOfferManager.SequenceCount; sequence++)
        {
            ModalWindowsPriorityManager.AddListener(new SpecialOfferWindow(sequence, this), AppStart, LevelComplete, EnteredHomeTab);
        }

        SpecialOfferManager.Init();
        SpecialOfferManager.onPurchased += UpdateBadges;
        Scene.Get<LevelEndFeature>().WindowsTriggered += () =>
        {
            // Starts offers even if no window asks. A sequence that already has a running offer is
            // passed over, so a window asking again starts no second one.
            SpecialOfferManager.CheckForLevelTrigger();
            UpdateBadges();
        };
    }

    /// <summary>Comes when the stores have their prices.</summary>
    public void CheckAtStart()
    {
        // With nothing to show at the start, the flag keeps later visits to the home tab from
        // repeating the start check.
        if (SpecialOfferManager.CheckForAppStartTrigger().Count == 0) SpecialOfferManager.specialOfferOnAppStartShown = true;
        UpdateBadges();
    }

    /// <param name="source">What has opened it, as the report names it.</param>
    public void Open(SpecialOffer offer, string source, Action? closed = null)
    {
        if (popup is not null || offer.config.GetStyle() is not { } style)
        {
            // A caller that waits for the popup to close must hear back even when none opens.
            closed?.Invoke();
            return;
        }

        SpecialOfferManager.specialOfferOnAppStartShown = true;
        popup = new(offer, style.Theme, Scene.InfoPopup.ShowInfoForCurrentEpisode, () =>
        {
            EventSpecialOfferPurchase.Send(offer.config.iapName, offer.id, HolidayJobsOf(style));
            SpecialOfferManager.PurchaseSucceed(offer.id);
        });
        // Cleared before the caller's handler runs, so that handler can open another popup.
        popup.Closed += () => popup = null;
        popup.Closed += closed;
        popup.OpenIn(Scene.Popups);
        EventSpecialOfferOpen.Send(source, offer.id, offer.config.iapName, HolidayJobsOf(style));
        UpdateBadges();
    }

    void UpdateBadges()
    {
        var running = SpecialOfferManager.Running;
        foreach (var over in badges.Keys.Except(running).ToList())
        {
            if (badges.Remove(over, out var badge)) badge.Hide();
        }

        foreach (var offer in running)
        {
            // Until the purchaser is ready an offer goes without a badge, and a later call adds
            // it.
            if (!Purchaser.initialized || badges.ContainsKey(offer) || offer.config.GetStyle() is not { } style) continue;
            var type = SpecialOfferManager.GetOfferSequence(offer) is 1 ? BadgesType.SpecialOffer2 : BadgesType.SpecialOffer1;
            badges[offer] = new(Scene.Badges, type, style.Theme.GreatPicture, () => offer.TimeLeft, () => Open(offer, "main_menu"), () => End(offer));
            badges[offer].Show(hasNews: false);
        }
    }

    void End(SpecialOffer offer)
    {
        // Only ends the run, which takes the offer out of Running. The manager's list keeps it
        // until the next check, which starts the cooldown from its end time.
        offer.Finish();
        UpdateBadges();
    }

    /// <summary>
    /// Evaluated when enumerated, and empty for a style without holiday jobs.
    /// </summary>
    IEnumerable<string> HolidayJobsOf(SpecialOfferStyle style) =>
        from activity in Scene.Get<ActivitiesFeature>().Operator.GetAvailableActivities()
        where style.HasHolidayJob && activity is { status: Activity.Status.InProgress, HasLevel: true, FieldGroup.IsHolidaySidejob: true }
        select activity.Variant;
}
