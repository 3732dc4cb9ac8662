/*
 * Checks where and when the promotion of another game appears: as a badge, a dog-ear in the
 * village, a card among the seasons and a letter. Start writes a configuration for one placement,
 * starts the game and closes popups, after which a test looks for the node or letter. Since data
 * is kept, calling Restart and Start again shows whether the rest period and the letter are
 * remembered.
 */
using Kestova.Game.App;
using Kestova.Game.Mail;
using Kestova.Game.Progress;
using Kestova.Game.Screens;

namespace Kestova.Game.Tests;

public sealed class CrossPromoTests() : GameFixture(keepsData: true)
{
    const string Page = "https://other.example/";

    /// <summary>
    /// Searches the stage on each read, so it shows the present state and is null while no badge is
    /// there.
    /// </summary>
    Node? Badge => Stage.Root.Find(nameof(BadgesType.CrossPromo));

    /// <summary>
    /// The placement begins at level 5, so 4 is too low. An empty address or one that isn't a web
    /// page must hide it as well.
    /// </summary>
    [Theory]
    [InlineData(4, Page, false)]
    [InlineData(5, Page, true)]
    [InlineData(5, "", false)]
    [InlineData(5, "file:///bin/sh", false)]
    public void NeedsItsLevelAndAWebAddress(int level, string address, bool isShown)
    {
        Start("badge", level: level, address: address);
        Assert.Equal(isShown, Badge is not null);
    }

    [Fact]
    public void ABadgeRestsOverARestart()
    {
        Start("badge");
        // The rest is 24 hours. After 23 the badge is hidden, and 2 more make 25; the start in
        // between must not begin the rest anew.
        foreach (var (hours, isShown) in (ValueTuple<int, bool>[])[(23, false), (2, true)])
        {
            Restart(TimeSpan.FromHours(hours));
            Start("badge");
            Assert.Equal(isShown, Badge is not null);
        }
    }

    [Theory]
    [InlineData("None")]
    [InlineData("basic")]
    public void TheDogEarLeadsToThePageAndLeavesWithTheVillage(string popup)
    {
        Start("dogear_round", popup);
        Host.Tap(Stage.Root.Find("Dog-ear")!);
        Host.Wait(1);
        if (popup is not "None")
        {
            // With a popup the page may open only after its button is pressed, so nothing is
            // opened yet.
            Assert.Empty(Host.Opened);
            Host.Tap("Play for free");
        }

        Assert.Equal(new Uri(Page), Assert.Single(Host.Opened));
        Host.GoToBoard();
        Host.GoToVillage();
        Assert.Null(Stage.Root.Find("Dog-ear"));
    }

    [Fact]
    public void TheCardIsAmongTheSeasonsOncePerRest()
    {
        Start("seasons_carousel_banner", level: 25);
        // The second visit falls within the rest that the first one began.
        foreach (var isShown in (bool[])[true, false])
        {
            Host.Tap(Stage.Root.GetBelow<MainScene>()!.parts.Get<SeasonsFeature>().Manager.mainMenuButton.Node);
            Host.Wait(1);
            Assert.Equal(isShown, Stage.Root.Find("Other game")?.Find("Red dot") is not null);
            Host.ClosePopups();
            Host.Wait(1);
        }
    }

    [Fact]
    public void ARestLongerThanTheCalendarMeansNeverAgain()
    {
        // So many hours added to today's date go beyond the largest DateTime. The rest must then
        // count as endless instead of failing.
        Start("badge", restHours: int.MaxValue);
        Restart(TimeSpan.FromDays(400));
        Start("badge");
        Assert.Null(Badge);
    }

    [Fact]
    public void TheLetterLeavesWithThePromotion()
    {
        // The same promotion on a second start must not add another letter, and an empty address
        // must remove the stored one.
        foreach (var (address, count) in (ValueTuple<string, int>[])[(Page, 1), (Page, 1), ("", 0)])
        {
            Start("mailbox_letter", address: address);
            var letters = Stage.Root.GetBelow<MainScene>()!.parts.Get<MailFeature>().Mailbox.allLetters;
            Assert.Equal(count, letters.Count(static letter => letter.kind is Social.LetterKind.CrossPromo));
            Restart();
        }
    }

    void Start(string placement, string popup = "None", int level = 5, string address = Page, int restHours = 24)
    {
        // The first placement has an unknown id and no other fields. It must not keep the second
        // one from being read.
        var config = $$"""
            {"cross_promo_url":"{{address}}","placements":[{"placement_id":"nowhere"},
            {"placement_id":"{{placement}}","level_from":5,"level_to":30,"cross_promo_popup_type":"{{popup}}","show_cooldown":{{restHours}} }]}
            """;
        StartGame(new() { Level = level, Values = { ["cross_promo_config"] = config } });
        Host.Wait(1);
        Host.ClosePopups();
    }
}
