/*
 * Plays the example's announcement in a finished game, checks that its season, greeting, offer,
 * gifts and items arrive, then plays the settings that withdraw them and compares with what was
 * noted at the first start. Play restarts on the kept data with one of the two settings files and
 * waits for the downloads. The requests are answered by ExampleServer from the example's folder,
 * and RealTime slows the frames so that worker threads can keep up.
 */
using System.Net;
using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Mail;
using Kestova.Game.Offers;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Services;

namespace Kestova.Game.Tests;

/// <summary>The repository's example of live content, in the game of somebody who has finished all levels.</summary>
public sealed class LiveContentTests() : GameFixture(keepsData: true)
{
    /// <summary>
    /// Read from beside the test binaries, so the build has to copy the folder there.
    /// </summary>
    static string Example => Path.Combine(AppContext.BaseDirectory, "live-content");

    /// <summary>
    /// Looked up at each use, since a restart in between would leave a stored reference pointing at
    /// the earlier scene.
    /// </summary>
    MainSceneParts Scene => Stage.Root.GetBelow<MainScene>()!.parts;

    GameState Game => Stage.Root.GetBelow<GameplayScene>()!.gameState;

    [Fact]
    public void EverythingInItIsAnnouncedAndTakenBack()
    {
        AllowFaults("not found from FlashSaleSave");
        StartGame(new() { Level = GameSetup.LevelCount + 1, OnBoard = true });
        // The state to return to, so it has to be noted before the first Play.
        var (season, greeting, gifts) = (GameState.currentSeason!.seasonName, Greeting(), Gifts());

        Play("announced.json");
        Assert.Equal("The bees are back!", Greeting());
        Assert.Equal("honey_harvest", Scene.Get<OffersFeature>().Popups.Popup?.Data.offer.id);
        Assert.NotNull(OfferPictures.Find(OfferPoolConfig.Current.GetOfferById("honey_harvest")!, OfferPictures.Art));
        Assert.NotEqual(gifts, Gifts());
        Host.ClosePopups();
        Host.GoToBoard();
        Assert.Equal("season_bee_meadow", GameState.currentSeason!.seasonName);
        Assert.NotEmpty(GameState.currentSeason.challengesConfig!.GetGoals());
        Assert.Contains(Game.fieldItems, static item => item.GetItemCode() == "beehive");
        // Covers the pictures of all items, so a picture that is missing from the example's CDN
        // folder lets this wait run out.
        Host.WaitUntil(static () => ResourcesPack.instance.itemConfig.items.All(static item =>
            AssetDeliveryManager.GetRemoteSprite(item.mainSpriteName).HasAsset()));

        Play("taken-back.json");
        Assert.Equal(greeting, Greeting());
        Assert.Null(OfferPoolConfig.Current.GetOfferById("honey_harvest"));
        // Withdrawing the offer must also drop its downloaded pack, not just hide the offer.
        Assert.False(RemoteAssetStorage.CheckAssetPackLoaded("honey_harvest"));
        Assert.Equal(gifts, Gifts());
        Host.ClosePopups();
        Host.GoToBoard();
        Assert.Equal(season, GameState.currentSeason!.seasonName);
        Assert.Null(ResourcesPack.instance.GetItemObjectByCode("beehive"));
    }

    protected override void BeginProcess()
    {
        Stage.Web.HandlerOverride = new ExampleServer();
        Stage.Root.Add(new Node("Real time") { new RealTime() });
    }

    static string Greeting() => MergeLocalization.GetLocalization("ui_main_menu_hedgehog_0");

    string?[] Gifts() => [.. Scene.Get<MailFeature>().Mailbox.Gifts.runtimeLocalLetters.Select(static letter => letter.uniqueId)];

    /// <summary>
    /// An idle network isn't the end of the work, as pictures are still being stored, so the game
    /// runs on for three more seconds.
    /// </summary>
    void Play(string settings)
    {
        Restart(TimeSpan.FromHours(1));
        StartGame(new() { Services = new() { Settings = SettingsFile.Read<ServiceSettings>(Path.Combine(Example, settings)) } });
        Host.WaitUntil(() => Stage.Web.IsIdle);
        Host.Wait(3);
    }

    /// <summary>Worker threads store the pictures, and would lag behind frames that take no time.</summary>
    sealed class RealTime : Component
    {
        /// <summary>
        /// Gives each frame two milliseconds of real time, whatever the game's clock says.
        /// </summary>
        protected override void Update() => Thread.Sleep(2);
    }

    /// <summary>Serves the example's folder as any web server would.</summary>
    sealed class ExampleServer : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // A request for any other host throws here and doesn't reach the network.
            Assert.Equal("http://localhost:8000", request.RequestUri!.GetLeftPart(UriPartial.Authority));
            // The leading slash has to go, because Path.Combine would take the rest for a rooted
            // path and drop the example's folder: "/a/b.png" becomes "a/b.png".
            var file = Path.Combine(Example, "cdn", request.RequestUri.AbsolutePath[1..]);
            var reply = File.Exists(file) ? new HttpResponseMessage { Content = new ByteArrayContent(File.ReadAllBytes(file)) } : new(HttpStatusCode.NotFound);
            return Task.FromResult(reply);
        }
    }
}
