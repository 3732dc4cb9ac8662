/*
 * Connects the remote list of placements with the elements that advertise the other game. Init
 * builds the elements, drops unknown placements, shows those whose conditions hold and then
 * listens for events that change this. At each level end the conditions are checked again, and
 * elements that no longer meet them are told so. A tap on any element goes through
 * RedirectToPebblewick, either to the popup or directly to Answer, which reports the reaction and
 * opens the page.
 */
using Kestova.Game.Mail;
using Kestova.Game.Platform;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;
using static Kestova.Ads.CrossPromoPlacementsIDs;

namespace Kestova.Ads;

/// <summary>Advertises our other game at the placements that the remote values name. Without a web address for it, nothing is shown.</summary>
public sealed class CrossPromoInitializer : Feature
{
    /// <summary>These tutorials point at things that the dog-ear could cover.</summary>
    const EnumFtue CoveredTutorials =
        EnumFtue.First | EnumFtue.FirstV2 | EnumFtue.Sidejob | EnumFtue.FirstWorkshop | EnumFtue.NewSeason | EnumFtue.TeamsReady;

    readonly Dictionary<string, ICrossPromoElement> elements = [];
    /// <summary>
    /// Holds only entries whose placement_id is a key of elements, so the lookups by id need no
    /// check.
    /// </summary>
    List<CrossPromoPlacements> placements = [];
    CrossPromoSave save = null!;
    PopupOpener<CrossPromoPopup> popup = null!;
    Uri page = null!;

    public void Init()
    {
        var config = CrossPromoConfig.Load();
        // Without an address the fields below stay null, which is harmless because no element or
        // event handler exists yet that could use them.
        if (WebLinks.Parse(config.cross_promo_url) is not { } address) return;
        (page, save, popup) = (address, new(), AddPopup(new PopupOpener<CrossPromoPopup>(static () => new())));
        // The elements must exist before the list is filtered, since IsKnown looks the ids up
        // among them.
        AddElements();
        placements = config.placements?.FindAll(IsKnown) ?? [];
        foreach (var placement in placements.Where(CheckPlacementConditions)) Show(placement);

        Scene.Get<LevelEndFeature>().Completed += _ => LevelChangeHandler();
        Scene.Navigation.TabShown += tab => HideDogEarIf(tab != TabIds.Home);
        Scene.Screens.onGameplayScreenStateChanged += HideDogEarIf;
        Scene.Get<TutorialsFeature>().Manager.onFtueStarted += tutorial => HideDogEarIf((tutorial.ftueType & CoveredTutorials) != 0);
    }

    void AddElements()
    {
        // The seasons manager and the dictionary share this one object, so Show and HideCTA called
        // here affect the card that the carousel builds.
        var banner = new CrossPromoSeasonsLogic(() => save.HasCooldown(BANNER_SEASONS), () => RedirectToPebblewick(BANNER_SEASONS));
        Scene.Get<SeasonsFeature>().Manager.SetCrosspromoController(banner);
        elements[BADGE] = new CrossPromoBadgeLogic(Scene.Badges, () => RedirectToPebblewick(BADGE));
        elements[BANNER_SEASONS] = banner;
        elements[DOG_EAR] = new CrossPromoDogEarLogic(Scene.Menu.Home.Node, () => RedirectToPebblewick(DOG_EAR));
        elements[MAILBOX_LETTER] = new CrossPromoLetterLogic(Scene.Get<MailFeature>(), () => RedirectToPebblewick(MAILBOX_LETTER));
    }

    bool IsKnown(CrossPromoPlacements? placement)
    {
        if (elements.ContainsKey(placement?.placement_id ?? "")) return true;
        Log.Warning($"The cross-promotion has no placement '{placement?.placement_id}', so it is left out.");
        return false;
    }

    /// <summary>
    /// Both ends of the level range count: from 5 to 10, the placement is active at 10 and no
    /// longer at 11.
    /// </summary>
    bool CheckPlacementConditions(CrossPromoPlacements placement) =>
        ProfileStorage.numLevels >= placement.level_from && ProfileStorage.numLevels <= placement.level_to && !save.HasCooldown(placement.placement_id);

    /// <summary>
    /// The rest doesn't start here but when the element calls back, which the letter never does.
    /// </summary>
    void Show(CrossPromoPlacements placement) =>
        elements[placement.placement_id].Show(() => save.AddCooldown(placement.placement_id, placement.show_cooldown));

    /// <summary>Only the letter may appear in the middle of a run.</summary>
    void LevelChangeHandler()
    {
        foreach (var placement in placements)
        {
            // A rest that has begun also fails the check, so a dog-ear that was shown with a
            // cooldown of 24 hours goes at the next level end. The badge ignores the call and
            // stays.
            if (!CheckPlacementConditions(placement)) elements[placement.placement_id].GotOutOfConditions();
            else if (placement.placement_id is MAILBOX_LETTER) Show(placement);
        }
    }

    void HideDogEarIf(bool isInTheWay)
    {
        if (isInTheWay) elements[DOG_EAR].GotOutOfConditions();
    }

    void RedirectToPebblewick(string placementId)
    {
        var popupType = placements.Find(placement => placement.placement_id == placementId)?.cross_promo_popup_type;
        if (string.Equals(popupType, CrossPromoPopupTypes.BASIC, StringComparison.OrdinalIgnoreCase))
        {
            // The back key leaves Answered uncalled, so neither an event is sent nor the page
            // opened, yet the news marks below are cleared all the same.
            popup.Show(view => view.Answered = plays => Answer(placementId, CrossPromoPopupTypes.BASIC, plays));
        }
        else
        {
            Answer(placementId, CrossPromoPopupTypes.NONE, plays: true);
        }

        foreach (var element in elements.Values) element.HideCTA();
    }

    /// <summary>A desktop can't tell whether the other game is installed, so it counts as missing and its page is opened.</summary>
    void Answer(string placementId, string popupType, bool plays)
    {
        var reaction = plays ? EventCrossPromoOffer.ReactionType.success : EventCrossPromoOffer.ReactionType.fail;
        EventCrossPromoOffer.Send(placementId, popupType, reaction, isOtherGameInstalled: false);
        if (plays) WebLinks.Open(page);
    }
}
