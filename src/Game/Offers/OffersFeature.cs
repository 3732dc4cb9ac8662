using Kestova.Game.App;

namespace Kestova.Game.Offers;

/// <summary>Connects the live offers to the main scene.</summary>
public sealed class OffersFeature : Feature
{
    public static void ResetAll()
    {
        Slot.ResetAll();
        OfferPoolConfig.ResetAll();
        SelfOpeningOffers.ResetAll();
        LiveOpsOffersEntryPointManager.ResetAll();
    }
}
