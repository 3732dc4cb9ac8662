/*
 * Exhibits for the offerwall test page, two partner popups and the places that show a cross
 * promotion. The popup entries build a view over the village, while the in-game entries start a
 * game from Promoted and then act on the host.
 */
using Kestova.Ads;
using Kestova.Engine;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Services;

namespace Kestova.Gallery;

/// <summary>The offerwalls' test page, the partner's invitations, and the places where our other game is advertised.</summary>
static class OfferwallsScene
{
    /// <summary>
    /// Each placement runs to level 99, and the player in Promoted is at level 25, well inside that
    /// limit.
    /// </summary>
    const string CrossPromo = """
        {"cross_promo_url":"https://other.example/","placements":[{"placement_id":"badge","level_to":99},
        {"placement_id":"dogear_round","level_to":99},{"placement_id":"seasons_carousel_banner","level_to":99}]}
        """;

    public static Exhibit[] Exhibits =>
    [
        new("Offerwall test page", Village.Build, Play: ShowTestPage),
        new("Partner link", static () => Exhibit.OverVillage(new AlmediaPopupView(AlmediaPopupView.Kind.Link, new(ItemPack.GEMS, 50), Nothing)), 1),
        new("Partner tasks", static () => Exhibit.OverVillage(new AlmediaPopupView(AlmediaPopupView.Kind.EarnMore, new(ItemPack.ENERGY, 30), Nothing)), 1),
        new("Other game", static () => Exhibit.OverVillage(new CrossPromoPopup()), 1),
        Exhibit.InGame("Other game in the village", Promoted, static host => host.ClosePopups()),
        Exhibit.InGame("Other game among the seasons", Promoted, ShowSeasons),
    ];

    static GameSetup Promoted => new() { Level = 25, Values = { ["cross_promo_config"] = CrossPromo } };

    static void ShowTestPage(HeadlessHost host)
    {
        TestPageDialog.Show(new(TestPageKind.Offerwall, Nothing, Nothing));
        host.Wait(1);
    }

    /// <summary>
    /// Popups are closed first so that none lies over the seasons button when it is tapped. The
    /// forgiven null means a missing SeasonsManager ends in an exception here.
    /// </summary>
    static void ShowSeasons(HeadlessHost host)
    {
        host.ClosePopups();
        host.Tap(host.Stage.Root.GetBelow<SeasonsManager>()!.mainMenuButton.Node);
        host.Wait(1);
    }

    /// <summary>
    /// Fills the callbacks that the dialogs require.
    /// </summary>
    static void Nothing()
    {
    }
}
