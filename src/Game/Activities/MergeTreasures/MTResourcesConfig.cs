using Kestova.Game.Skins;

namespace Kestova.Game.Activities;

/// <summary>The ticket's picture, which follows the skin of the treasure hunt.</summary>
public static class MTResourcesConfig
{
    const string DefaultTicket = "mt_ticket";

    public static string Ticket =>
        $"{DefaultTicket}_{UIReskinConfigController.GetSkinForLocation(SkinLocation.MergeTreasures)}" is var skinned
        && Stage.Current.Pictures.Has(skinned) ? skinned : DefaultTicket;

    /// <summary>The ticket as a tag for texts, with a blank on each side.</summary>
    public static string GetSkinTicketName() => $" <sprite name=\"{Ticket}\" > ";
}
