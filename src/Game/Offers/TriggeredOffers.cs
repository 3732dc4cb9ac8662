using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>The offers that are up. Each check asks all trigger groups and makes the list anew.</summary>
/// <param name="show">Opens an offer's popup.</param>
public sealed class TriggeredOffers(OfferPoolConfig pool, TriggerGroups groups, Func<TriggeredOfferData, bool> show)
{
    const EntryPoint EnergyShortages = EntryPoint.SidejobNotEnoughEnergyToUseContainer | EntryPoint.WorkshopNotEnoughEnergyToUseContainer
        | EntryPoint.NotEnoughEnergySpendAttempt | EntryPoint.MainNotEnoughEnergyToUseContainer;

    readonly Dictionary<string, TriggeredOfferAnalyticData> offersAnalyticsData = [];
    List<TriggeredOfferData> triggeredOffers = [];

    public IReadOnlyList<TriggeredOfferData> All => triggeredOffers;

    public TriggeredOfferData? Find(string offerId) => triggeredOffers.Find(data => data.offer.id == offerId);

    /// <summary>Also knows the offers that were up earlier in this run.</summary>
    public TriggeredOfferAnalyticData? FindAnalytics(string offerId) => offersAnalyticsData.GetValueOrDefault(offerId);

    /// <summary>Returns the offers that want to be shown at this entry point.</summary>
    public List<TriggeredOfferData> Check(EntryPoint entryPoint)
    {
        // While the tutorial has energy to give away, none is sold.
        if ((entryPoint & EnergyShortages) != 0 && FTUEOutOfEnergy.IsGiftDue) return [];

        groups.Update();
        var (found, toShow) = (new List<TriggeredOfferData>(), new List<TriggeredOfferData>());
        foreach (var group in groups.All)
        {
            var offerId = group.Ignores(entryPoint)
                ? null
                : group.TriggerOfferAndReturnId(entryPoint, id => IsOfferGroupOccupied(id, group, found));
            var isReturned = offerId is not null;
            if ((!isReturned && !KeepsBadge(group)) || Take(group, found, isReturned) is not { } data) continue;
            found.Add(data);
            if (isReturned && group.Data.showWhenTriggered && group.IsEntryPointSuitable(entryPoint)) toShow.Add(data);
        }

        foreach (var gone in triggeredOffers.Except(found))
        {
            gone.MarkToBeShownOn(ModalWindowsTriggerType.None);
            ModalWindowsPriorityManager.RemoveListener(gone);
        }

        triggeredOffers = found;
        groups.Save();
        return toShow;
    }

    /// <summary>A badge stays while a cooldown or the cap keeps its group from returning the offer.</summary>
    static bool KeepsBadge(TriggersGroup group) => group is { IsUp: true, CurrentOffer: { badgeEnabled: true, IsFullyPurchased: false } };

    TriggeredOfferData? Take(TriggersGroup group, List<TriggeredOfferData> found, bool isReturned)
    {
        var id = group.currentOfferId;
        if (found.Exists(data => data.offer.id == id))
        {
            if (isReturned) DebugEx.LogException(LogModule.Offers, $"Can't trigger one offer multiple times {id}");
            return null;
        }

        if (group.CurrentOffer is not { } offer)
        {
            DebugEx.LogWarning(LogModule.Offers, $"Offer with id {id} is triggered but not found in offers pool");
            return null;
        }

        var data = Find(id) is { } known && known.Group == group ? known : Create(offer, group);
        data.expireTimeUtc = group.saveData.expirationDateUtc!.Value;
        return data;
    }

    TriggeredOfferData Create(Offer offer, TriggersGroup group)
    {
        var data = new TriggeredOfferData(offer, group, show);
        offersAnalyticsData[offer.id] = data.analyticData;
        data.shownAsPreroll += trigger =>
        {
            group.RecordShown(TriggerTypesConverter.GetEntryPointFromModalWindowsTrigger(trigger));
            groups.Save(forceFlush: true);
        };
        ModalWindowsPriorityManager.AddListener(
            data, ModalWindowsTriggerType.AppStart, ModalWindowsTriggerType.LevelComplete, ModalWindowsTriggerType.EnteredHomeTab);
        return data;
    }

    /// <summary>The groups are asked rather than the last list, so that the answer is the same after a restart.</summary>
    bool IsOfferGroupOccupied(string candidateId, TriggersGroup asking, List<TriggeredOfferData> found)
    {
        if (pool.GetOfferById(candidateId)?.groupId is not { Length: > 0 } offerGroup) return false;
        return groups.All.Any(other => other != asking && other.CurrentOffer?.groupId == offerGroup && Blocks(other));

        bool Blocks(TriggersGroup other)
        {
            if (!other.obsolete) return KeepsBadge(other) || found.Exists(data => data.Group == other && data.offer.badgeEnabled);
            return other.saveData is { hasDuration: true } save && save.expirationDateUtc > LiveOpsOffersSystem.currentDateTime
                && (save.isActive || other.currentOfferId != candidateId);
        }
    }
}
