/*
 * Tests the mailbox with gifts that the game schedules itself and with letters from a scripted
 * server. The server is an object of the test, so it outlives each Restart and still holds its
 * letters when the next game connects. Receive puts a letter there and loads it, Claim asks for
 * its deletion, and the test decides with AnswerDeletions whether and how the server replies.
 * Killing the game between these steps shows that a reward is neither lost nor paid twice.
 */
using Kestova.Game.App;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Mail;
using Kestova.Game.Screens;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Tests.Mail;

public sealed class MailboxTests() : GameFixture(keepsData: true)
{
    const string Gifts =
        """{"lettersPool": [{"letter_id": "ScheduledGift", "level_from": 3, "expire_time": 7, "items": [{"s": "gems", "x": 5}]}]}""";

    readonly ScriptedMailbox server = new();

    MailFeature Mail => Stage.Root.GetBelow<MailFeature>()!;

    IEnumerable<LetterKind> Kinds => Mail.Mailbox.allLetters.Select(static letter => letter.kind);

    /// <summary>
    /// The game dies either at once after the tap or half a second later. In both cases the gift
    /// must already be paid and removed for good.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.5)]
    public void A_gift_pays_once_whenever_the_game_is_killed_and_the_next_comes_a_week_later(double seconds)
    {
        Start(level: 3);
        var gems = ProfileStorage.numGems;
        // The welcome letter and the gift.
        Assert.Equal(2, Mail.Counter.numberOfUnreadEmails);
        Host.Tap(Stage.Root.Find("mail")!);
        Host.Wait(0.6);
        Host.Tap(Stage.Root.AllBelow<MailListElement>().Single(static row => row.Letter!.hasItems).Node);
        Host.Tap("Collect");
        Host.Wait(seconds);

        Restart(isKilled: true);
        // Without a level the game goes on from its saved progress.
        Start();
        Assert.Equal((gems + 5, 0), (ProfileStorage.numGems, Mail.Counter.numberOfUnreadEmails));
        Assert.Equal([LetterKind.Welcome], Kinds);

        Restart(away: TimeSpan.FromDays(14));
        Start();
        Assert.Equal([LetterKind.ScheduledGift], Kinds);
    }

    [Fact]
    public void The_way_to_free_energy_leaves_no_popup_of_the_board_open()
    {
        StartGame(new() { Season = 2, Level = 1, Values = { ["out_of_energy_v2"] = false } });
        var scene = Stage.Root.GetBelow<MainScene>()!.parts;
        scene.Navigation.OpenSeason(ResourcesPack.instance.seasonsConfig.config.seasonsList[0]);
        Host.Wait(2);
        // Two popups are opened over each other, and the way to the main menu has to close both.
        scene.Gameplay.orders.ShowGoalsPopup();
        Host.Wait(1);
        scene.Get<EnergyFeature>().BuyPopup.Show();
        Host.Wait(1);
        Host.Tap(Stage.Root.Find("Free energy")!);
        Host.Wait(3);
        Assert.Equal((GameScreen.mainMenu, false), (GameScreensTranslator.CurrentGameScreen, OpenedPopupTracker.anyPopupsOpened));
    }

    /// <summary>
    /// In turn: the level is too low although the time is open, the single day is long over, the
    /// time hasn't begun, and the date can't be read. Only the last logs an error, so the others
    /// pass no fault texts and would fail on one.
    /// </summary>
    [Theory]
    [InlineData(2, "06/01/2020", 9000)]
    [InlineData(3, "06/01/2020", 1)]
    [InlineData(3, "06/01/2999", 7)]
    [InlineData(3, "soon", 7, "'soon' is no date")]
    public void No_gift_comes_below_its_level_or_outside_its_time(int level, string start, int days, params string[] faults)
    {
        ExpectFaults(faults);
        var schedule = $$"""{"letters": [{"letter_id": "ScheduledGift", "start_time": "{{start}}", "duration": {{days}}}]}""";
        StartGame(new() { Level = level, Values = { ["gift_letters_schedule"] = schedule } });
        Assert.Equal([LetterKind.Welcome], Kinds);
    }

    /// <summary>
    /// Each case breaks one piece of the pool: the id, the name of a member, or the item code. The
    /// schedule still asks for the gift, so the log must name it and no empty letter may appear.
    /// </summary>
    [Theory]
    [InlineData("\"ScheduledGift\"", "\"Scheduledgift\"")]
    [InlineData("\"items\"", "\"itmes\"")]
    [InlineData("\"s\": ", "\"code\": ")]
    [InlineData("\"x\": ", "\"amount\": ")]
    [InlineData("gems", "gemz")]
    public void A_gift_that_the_pool_does_not_hold_is_named_and_waits(string right, string wrong)
    {
        ExpectFaults("ScheduledGift is skipped");
        StartGame(new()
        {
            Level = 3,
            Values =
            {
                ["gift_letters_schedule"] = """{"letters": [{"letter_id": "ScheduledGift", "start_time": "06/01/2020", "duration": 9000}]}""",
                ["gift_letters_pool"] = Gifts.Replace(right, wrong),
            },
        });
        Assert.Equal([LetterKind.Welcome], Kinds);
    }

    [Theory]
    [InlineData(true, true, true)]
    [InlineData(true, false, true)]
    [InlineData(false, true, true)]
    [InlineData(false, false, false)]
    public void A_server_letter_pays_once_when_the_server_has_confirmed_or_lost_it(bool isGoneThere, bool isAnswered, bool isPaid)
    {
        Start(level: 2);
        var (coins, letter) = (ProfileStorage.numCoins, Receive(LetterKind.Rewards));
        // The second claim stands for a double tap and must not pay again.
        Mail.Processor.Claim(letter);
        Mail.Processor.Claim(letter);
        Host.Frames(2);
        // A letter can be gone from the server although its answer got lost. The next load then
        // finds it missing, and that counts as confirmation. Without either sign the letter stays
        // and nothing is paid.
        if (isGoneThere) server.Letters.Clear();
        if (isAnswered) server.AnswerDeletions(Result.Success);
        Host.Frames();

        Restart(isKilled: true);
        Start();
        // Two loads, since the first may settle an open claim and the second must not settle it
        // again.
        Load();
        Load();
        Assert.Equal((coins + (isPaid ? 30 : 0), !isPaid), (ProfileStorage.numCoins, Kinds.Contains(LetterKind.Rewards)));
    }

    [Fact]
    public void A_late_answer_brings_back_no_letter_that_was_paid()
    {
        Start(level: 2);
        var letter = Receive(LetterKind.Rewards);
        // From here on the server keeps its answers back. The first load has already listed the
        // letter, while the one after the claim finds an empty server.
        server.HeldLoads = [];
        Load();
        Mail.Processor.Claim(letter);
        Host.Frames(2);
        server.Letters.Clear();
        server.AnswerDeletions(Result.Success);
        Load();

        // The newest answer arrives first, so the outdated list with the paid letter comes last
        // and must not win.
        foreach (var answer in Enumerable.Reverse(server.HeldLoads)) answer();
        Assert.DoesNotContain(LetterKind.Rewards, Kinds);
    }

    [Fact]
    public void A_refused_claim_keeps_the_letter_and_a_reading_without_a_server_is_sent_later()
    {
        Start(level: 2);
        var (coins, letter) = (ProfileStorage.numCoins, Receive(LetterKind.Rewards));
        Mail.Processor.Claim(letter);
        Host.Frames(2);
        // The claim was only a request, so a refusal leaves the coins untouched.
        server.AnswerDeletions(new(ResultCode.FailureServer));
        Assert.Equal(coins, ProfileStorage.numCoins);

        // Without a remote the reading can only be remembered. The next load has a server again
        // and passes it on.
        Mail.Mailbox.SetRemote(null);
        Mail.Processor.MarkLetterAsRead(letter);
        Assert.False(server.Letters[0].read);
        Load();
        Assert.True(server.Letters[0].read && letter.markedAsRead);

        // Each time that it is opened, it stays for the full time again.
        Mail.Processor.MarkLetterAsRead(letter);
        Assert.Equal(TimeSpan.FromDays(14), server.LastLifetime);
    }

    [Fact]
    public void A_purchase_letter_is_handed_over_once_and_not_listed()
    {
        var handed = 0;
        // The letter arrives in the first run only. Its deletion is never answered, so the server
        // lists it again in the second run, where it must not be handed over once more.
        for (var run = 0; run < 2; run++)
        {
            Start(level: 2);
            // Set before the letter is received, and again in each run because a restart brings a
            // new MailFeature.
            Mail.ProcessPurchase = (letter, complete) =>
            {
                handed++;
                RewardDistributor.Grant(letter.itemsAttached, RewardOrigin.Unknown, complete);
            };
            if (run == 0) Receive(LetterKind.Purchase);
            Mail.ShowMailBoxPopup();
            Host.Wait(0.5);
            Load();
            Assert.Equal(LetterKind.Welcome, Assert.Single(Stage.Root.AllBelow<MailListElement>()).Letter!.kind);
            Assert.Equal((1, 0), (handed, Mail.Counter.numberOfUnreadEmails));
            Restart(isKilled: true);
        }
    }

    [Fact]
    public void Energy_is_fetched_from_the_energy_popup_but_not_above_the_limit()
    {
        Start(level: 2);
        // The limit equals the current energy, so there is no room for the letter.
        var energy = Mail.EnergyLimit = ProfileStorage.numEnergy;
        Receive(LetterKind.Energy);
        Stage.Root.GetBelow<BuyEnergyPopup>()!.Show();
        Host.Wait(0.6);
        Host.Tap("Free energy");
        Host.Wait(1);
        Host.Tap("Collect");
        // No deletion is waiting, which shows that the refused tap sent no claim.
        Assert.Equal(0, server.AnswerDeletions(Result.Success));

        // One below the limit is enough. The amount before the claim is what counts, so the full
        // 30 are paid even though they go beyond the limit.
        Mail.EnergyLimit++;
        Host.Wait(0.6);
        Host.Tap("Collect");
        Host.Frames();
        server.AnswerDeletions(Result.Success);
        Assert.Equal((energy + 30, 0), (ProfileStorage.numEnergy, Mail.Counter.numberOfEmailsWithEnergy));
    }

    void Start(int? level = null)
    {
        StartGame(new() { Level = level, Values = { ["gift_letters_pool"] = Gifts, ["out_of_energy_v2"] = false } });
        Mail.Connect(server);
    }

    /// <summary>A sign-in would put the local server's mailbox in the place of the scripted one.</summary>
    sealed class NoSignIn : IMailServer
    {
        public bool isReachable => true;

        public void SignIn(Action<ISocialClient?> complete) => complete(null);
    }

    ILetter Receive(LetterKind kind)
    {
        var letter = Letter.Create(kind, "Bob", "ui_workshop_name", "", Stage.Clock.UtcNow.AddSeconds(1), TimeSpan.FromDays(3));
        letter.l_id = "1";
        if (kind is LetterKind.Energy) letter.energy = 30;
        else letter.items = [new(ItemPack.COINS, 30)];
        server.Letters.Add(letter);
        Load();
        // Returns the letter as the mailbox holds it, for the tests to claim. Single also fails if
        // the load brought none or two of that kind.
        return Mail.Mailbox.allLetters.Single(letter => letter.kind == kind);
    }

    void Load()
    {
        // Connecting comes first, so that a sign-in yields no client and the scripted server set
        // next stays the remote.
        Mail.Connect(new NoSignIn());
        Mail.Mailbox.SetRemote(server);
        Mail.LoadLetters(useCache: false);
    }

    /// <summary>A server whose deletions are answered when the test says so, or never.</summary>
    sealed class ScriptedMailbox : ISocialMailbox, IMailServer
    {
        readonly List<Action<Result>?> deletions = [];

        public List<Letter> Letters { get; } = [];

        public TimeSpan? LastLifetime { get; private set; }

        /// <summary>The answers to loads, if the test gives them itself.</summary>
        public List<Action>? HeldLoads { get; set; }

        public bool isReachable => true;

        /// <summary>Never succeeds, so that no real mailbox takes this one's place.</summary>
        public void SignIn(Action<ISocialClient?> complete) => complete(null);

        public int AnswerDeletions(Result result)
        {
            // The list is copied and emptied before the callbacks run. Each request is answered
            // once, and a deletion that a callback asks for waits for the next call.
            var waiting = deletions.ToList();
            deletions.Clear();
            waiting.ForEach(complete => complete?.Invoke(result));
            return waiting.Count;
        }

        public void Load(int size, Action<Result, List<ISocialLetter>?>? complete)
        {
            // The list is fixed when the load is asked for, not when it is answered. A held answer
            // can therefore be out of date.
            List<ISocialLetter> listed = [.. Letters];
            if (HeldLoads is null) Answer();
            else HeldLoads.Add(Answer);

            void Answer() => complete?.Invoke(Result.Success, listed);
        }

        /// <summary>
        /// Only the callback is kept. The letter stays in Letters until a test removes it, so a
        /// confirmed deletion can still be followed by a load that lists it.
        /// </summary>
        public void Delete(ISocialLetter letter, Action<Result>? complete) => deletions.Add(complete);

        public void Read(ISocialLetter letter, TimeSpan? expiration, Action<Result, ISocialLetter?>? complete)
        {
            // Throws for a letter that the server doesn't hold, which would fail the test.
            var stored = Letters.Single(known => known.id == letter.id);
            stored.read = true;
            LastLifetime = expiration;
            complete?.Invoke(Result.Success, stored);
        }
    }
}
