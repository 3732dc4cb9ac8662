/*
 * Tests the parts that popups are made of: plates, buttons, countdowns, dialogs, red dots,
 * presenters, the view loader and the ratio adapter. The constructor sets up a canvas with sounds
 * and the screen node, and the tests mostly add their parts to that node. They act through Host by
 * taps, keys and waiting, and then compare node geometry, callbacks or counters. Waits are chosen
 * to fall before or after the end of a motion, so changing a duration can mean changing them too.
 */
using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class PopupKitTests : GameFixture
{
    readonly Node screen = new("Popups", Layout.Fill());

    public PopupKitTests()
    {
        EngineEventsHelper.Init();
        Stage.Root.Add(new Node("Interface") { new Canvas(new(Theme.Width, Theme.Height)), new SceneSounds(), screen });
    }

    [Fact]
    public void ThePlateFollowsItsRowsAndADriverFindsItsButtons()
    {
        var popup = Open();
        var (plate, text) = (screen.Find("Plate")!, popup.Text.Node);
        // What the plate needs besides the text. It has to stay the same when the text grows,
        // which shows that the plate grows by just as much.
        var rest = plate.Height - text.Height;
        popup.Text.Text = string.Join(' ', Enumerable.Repeat("A longer sentence.", 12));
        Host.Frames();
        Assert.True(text.Height > 200);
        Assert.Equal(rest + text.Height, plate.Height, 0.1);

        Host.Tap(Assert.Single(screen.ReadyButtons(ButtonRole.Buy)).Node);
        // The popup must stop counting as shown with the tap itself, as no time passes before the
        // check.
        Host.Tap(popup.GetCloseButton!);
        Assert.Equal((1, false), (popup.Bought, popup.IsShown));
    }

    [Theory]
    [InlineData(-5)]
    [InlineData(3)]
    public void ACountdownEndsOnceEvenWhenItsTimeWasOverAtTheStart(double seconds)
    {
        var ends = 0;
        var countdown = new Countdown(() => ends++);
        countdown.CountTo(Stage.Clock.UtcNow.AddSeconds(seconds));
        screen.Add(PopupParts.Countdown(countdown));
        // Even a time already past must not call back during the setup, but only once frames run.
        Assert.Equal(0, ends);
        Host.Wait(5);
        // Switching the node off and on must not make a finished countdown end again.
        countdown.Node.Active = false;
        countdown.Node.Active = true;
        Host.Wait(2);
        Assert.Equal(1, ends);
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData("nothing", 1)]
    [InlineData("sound", 1)]
    [InlineData("popup", 1)]
    [InlineData("muted", 0)]
    public void AClickMakesOneSound(string action, int sounds)
    {
        var opener = screen.With(new PopupOpener<Offer>(static () => new()));
        var button = PopupParts.Continue("Go", () =>
        {
            if (action == "sound") SoundController.PlaySound(Tracks.ID2);
            if (action == "popup") opener.Show();
        });
        // A ButtonSound without a track silences the click, which gives the case that expects 0.
        if (action == "muted") button.Add(new ButtonSound(null));
        screen.Add(button);
        Host.Frames();
        // Taken just before the tap, so that sounds from the setup don't count. The wait
        // afterwards catches those that come a little later.
        var before = SoundController.EffectsPlayed;
        Host.Tap(button);
        Host.Wait(0.2);
        Assert.Equal(sounds, SoundController.EffectsPlayed - before);
    }

    [Fact]
    public void AButtonThatIsShownLaterFollowsAChangeOfLanguage()
    {
        var caption = "Create";
        var button = PopupParts.Buy(Cost.Free, static () => { }, new(() => caption));
        button.Active = false;
        screen.Add(button);
        // The text changes while the button is inactive, so it has to read its caption again when
        // it is switched on.
        caption = "Gründen";
        Stage.RefreshTexts();
        button.Active = true;
        Assert.Equal(caption, button.GetBelow<PricedButton>()!.Caption);
    }

    [Fact]
    public void DialogsComeInTurnAndEachIsAnsweredOnce()
    {
        var answers = new List<string>();
        foreach (var name in (string[])["a", "b", "c"])
        {
            NativePopup.ShowDialog(name, "Sure?", "Yes", "No", () => answers.Add($"{name} yes"), () => answers.Add($"{name} no"));
        }

        foreach (var role in (ButtonRole[])[ButtonRole.Continue, ButtonRole.Dismiss])
        {
            Host.Wait(0.7);
            Host.Tap(Assert.Single(Stage.Root.ReadyButtons(role)).Node);
            // Comes right after the answer. It must neither answer the same dialog again nor reach
            // the next one, so "a yes" is followed by "b no" from the button.
            Host.PressKey(Key.Escape);
        }

        Host.Wait(0.7);
        // The third dialog is left to the key, which counts as a no.
        Host.PressKey(Key.Escape);
        Host.Wait(0.7);
        Assert.Equal(["a yes", "b no", "c no"], answers);
        Assert.False(OpenedPopupTracker.anyPopupsOpened);
    }

    [Fact]
    public void AReminderShowsOnItsOwnButtonOnceTheFirstTutorialIsOver()
    {
        screen.Add(CTAController.Build(CTAType.ShopButton));
        Host.Frames();
        RedDotAnimation.IsSuppressed = static () => true;
        CTAController.MarkReminder(CTAType.ShopButton);
        Assert.False(DotShows());
        RedDotAnimation.IsSuppressed = null;
        // Resetting another type leaves the shop's reminder alone. The dot appears without a
        // second mark, so the one made during the suppression was kept.
        CTAController.ResetReminder(CTAType.BackButton);
        Assert.True(DotShows());
        CTAController.ResetReminder(CTAType.ShopButton);
        // Reset and marked again with no frame between, the dot has to be there afterwards.
        CTAController.MarkReminder(CTAType.ShopButton);
        Assert.True(DotShows());
        CTAController.ResetReminder(CTAType.ShopButton);
        Assert.False(DotShows());

        bool DotShows()
        {
            Host.Wait(0.5);
            // The scale must be exactly 1, so a dot that is still growing or shrinking doesn't
            // count as shown.
            return screen.Find("Red dot") is { Active: true, Scale.X: 1 };
        }
    }

    [Fact]
    public void DotsThatCameAtDifferentTimesHopInStep()
    {
        for (var i = 0; i < 2; i++)
        {
            screen.Add(RedDot.Build(Layout.Size(46, 46)));
            // Sets the two dots 3.1 s apart, so they would hop out of step if each counted from
            // its own start.
            Host.Wait(3.1);
        }

        var (dots, highest) = (screen.AllBelow<Picture>(), 0f);
        for (var frame = 0; frame < 160; frame++)
        {
            Host.Frames();
            Assert.Equal(dots[0].Node.Y, dots[1].Node.Y, 2.5);
            highest = Math.Max(highest, dots[0].Node.Y);
        }

        // Without the lower bound, two dots that never move would pass the comparison above.
        Assert.InRange(highest, 10, 16);
    }

    [Fact]
    public void InterruptedPresentersReturnToTheirRestAndReportOnlyTheLastMotion()
    {
        var view = new Node("View", Layout.At(0, 1, 200, 100).Move(30, -40));
        var late = view.With(new PresenterScale());
        late.SetDelayShow(0.5f);
        // The null entry shows that a missing presenter is passed over.
        var all = view.With(new PresenterParallel(view.With(new PresenterMoveBounds()), view.With(new PresenterFadeCanvasGroup()), late, null));
        screen.Add(view);
        var story = new List<string>();
        all.Show(() => story.Add("interrupted"));
        // Show puts the view at its starting point at once, 140 above its rest at y = -40.
        Assert.Equal(new(30, 100), view.Position);
        Host.Wait(0.1);
        all.Hide(() => story.Add("hidden"));
        Host.Wait(0.3);
        Assert.Equal(-screen.Height, view.Y, 0.1);
        all.Show(() => story.Add("shown"));
        Host.Wait(0.6);
        // The scale waits 0.5 s before it starts, so the whole is still busy at 0.6 s and done by
        // 0.9 s.
        Assert.True(all.inProgress);
        Host.Wait(0.3);
        Assert.Equal(["hidden", "shown"], story);
        Assert.Equal((new Vector2(30, -40), Vector2.One, true), (view.Position, view.Scale, view.IsInteractable));
    }

    [Fact]
    public void AViewIsBuiltOnceForAllWhoWaitAndAnewAfterItsRelease()
    {
        var views = new List<Group>();
        var loader = new Instantiator<Group>(static () => new("View") { new Group() }, screen);
        loader.GetResult(views.Add);
        loader.GetResult(views.Add);
        // The callbacks wait for later frames, even though the factory is at hand.
        Assert.Empty(views);
        Host.Frames(2);
        // The view exists by now, so this caller is served at once, without another frame.
        loader.GetResult(views.Add);
        Assert.Equal((3, 1), (views.Count, screen.Children.Count));
        loader.Release();
        loader.GetResult(views.Add);
        Host.Frames(2);
        // The first three entries are the one released view, and only the fourth is the new one.
        Assert.Equal([false, false, false, true], views.Select(static view => view.Exists));
    }

    /// <summary>
    /// 900 by 1800 is a ratio of 0.5, which lies 38.1% of the way from 9/19.5 (0.4615) to 9/16
    /// (0.5625), and so does x between 0 and 100. Ratios beyond either end keep that end's value.
    /// </summary>
    [Theory]
    [InlineData(900, 1800, 38.1)]
    [InlineData(900, 1200, 100)]
    [InlineData(600, 1800, 0)]
    public void ANodeFollowsTheShapeOfTheWindow(int width, int height, double x)
    {
        var node = new Node("Adapted") { new ScreenRatioAdapter(new(9 / 16f, new(100, 0), 1), new(9 / 19.5f, default, 1)) };
        screen.Add(node);
        Host.Resize(width, height);
        Host.Frames();
        Assert.Equal(x, node.X, 0.1);
    }

    Offer Open()
    {
        screen.With(new PopupOpener<Offer>(static () => new())).Show();
        Host.Wait(0.5);
        return screen.GetBelow<Offer>()!;
    }

    sealed class Offer : FramedPopup
    {
        /// <summary>
        /// Text has its value before this body runs, because initializers come first, so the column
        /// holds the same label that a test changes.
        /// </summary>
        public Offer() => Frame = PopupFrame.Column("Offer", Dismiss, PopupParts.Text(Text), PopupParts.Buy(Cost.Gems(5), () => Bought++));

        public Label Text { get; } = new(Theme.Body, "Short");

        public int Bought { get; private set; }
    }
}
