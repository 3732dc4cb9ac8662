/*
 * Mounts a whole MainMenu and plays it with swipes, touches and the back key. The callbacks of the
 * home tab and of the selector write to the shared list heard, so a test compares the order of
 * events as text: "to 2" when a page is chosen, "arrived 2" when its slide has ended. Pages are
 * numbered from the home page at 0, negative to the left and positive to the right.
 */
using System.Numerics;
using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>Tests the main menu on a screen of 720 × 1280 with simulated touches.</summary>
public sealed class MainMenuTests : ContentFixture
{
    readonly List<string> heard = [];
    readonly MainMenu menu;

    public MainMenuTests()
    {
        MergeLocalization.Init(LocalizationTable.Read(Pack.localizationTableDefault));
        menu = new(new HomeTab(() => heard.Add("play"), () => heard.Add("settings"), () => heard.Add("quit"), () => heard.Add("mail")));
        menu.Selector.Init(id => heard.Add($"arrived {id}"), id => heard.Add($"to {id}"));
        Stage.Root.Add(new Node("Screen") { new Canvas(new(Theme.Width, Theme.Height)), menu.Node });
        Host.Frames();
    }

    /// <summary>The pointer moves the given pixels per frame, and may pause before it is released.</summary>
    [Theory]
    [InlineData(0, -4, 40, 0, 0)]
    [InlineData(0, -10, 40, 30, 1)]
    [InlineData(0, 10, 40, 30, -1)]
    [InlineData(0, -20, 6, 0, 1)]
    [InlineData(0, 20, 6, 0, -1)]
    [InlineData(0, -20, 6, 30, 0)]
    [InlineData(2, -20, 20, 0, 2)]
    [InlineData(-2, 20, 20, 0, -2)]
    public void ASwipeGoesToThePageThatTheHandMeant(int from, int speed, int frames, int rest, int expected)
    {
        menu.Selector.SetTab(from);
        Host.Wait(1);
        // Distance and speed both count. 4 × 40 = 160 pixels at a slow pace are too few, 10 × 40 =
        // 400 suffice even after a rest, and 20 × 6 = 120 suffice only if the finger is released
        // in motion. From the outermost pages, 2 and -2, a swipe outwards leads nowhere. The
        // slight slant must not matter.
        Swipe(new(speed, speed / 4f), frames, rest);
        Host.Wait(1);
        // An exact position shows that the slide has come to rest on the page.
        Assert.Equal((expected, (float)expected), (menu.Tabs.currentTabID, menu.Tabs.Position));
        Assert.Equal([expected], Running);
    }

    [Fact]
    public void ThePagesFollowTheFingerWithinTheFrame()
    {
        Host.Press(new(400, 600));
        Host.Frames();
        // This first move gets the drag going, so that whatever it takes to begin one stays out of
        // the measurement. From here the finger goes from 380 to 300, which is -80.
        Host.Move(new(380, 600));
        Host.Frames();
        var before = Host.PointOf(menu.Home.Node).X;
        Host.Move(new(300, 600));
        Host.Frames();
        Assert.Equal(-80, Host.PointOf(menu.Home.Node).X - before, 0.1);
        // Part of the next page is in view during the drag, so it has to run beside the home page.
        Assert.Equal([0, 1], Running);
    }

    [Theory]
    [InlineData(true, 0, -20)]
    [InlineData(false, -20, 0)]
    public void NothingMoves(bool isEnabled, int x, int y)
    {
        // Either the pages may scroll but the swipe is vertical, or the swipe is horizontal but
        // scrolling is off.
        menu.Tabs.scrollEnabled = isEnabled;
        Swipe(new(x, y), 20, 0);
        Host.Wait(1);
        Assert.Equal(0, menu.Tabs.Position);
        Assert.Empty(heard);
    }

    [Fact]
    public void TheBarLeadsToEveryPageAndTheBackKeyHome()
    {
        Host.Tap(menu.Node.Find("jobs tab")!);
        // The choice is reported at the touch, the arrival only after the slide.
        Assert.Equal(["to 2"], heard);
        Host.Wait(1);
        Host.PressKey(Key.Escape);
        Host.Wait(1);
        Host.PressKey(Key.Escape);
        Assert.Equal(["to 2", "arrived 2", "to 0", "arrived 0", "quit"], heard);
    }

    [Fact]
    public void APressOnTheBarPreparesThePagesOnTheWay()
    {
        for (var id = 1; id <= 2; id++) menu.Tabs.SetPage(id, new PreparedPage(id, heard));
        // The finger is not released: the press alone prepares both pages that the slide to page 2
        // will pass, in that order.
        Host.Press(Host.PointOf(menu.Node.Find("jobs tab")!));
        Host.Frames();
        Assert.Equal(["prepare 1", "prepare 2"], heard);
    }

    /// <summary>A page that was left before the slide had ended must not count as visited.</summary>
    [Fact]
    public void OnlyThePageThatIsReachedIsSelected()
    {
        menu.Selector.SetTab(1);
        Host.Wait(0.2);
        menu.Selector.SetTab(-1);
        Host.Wait(1);
        Assert.Equal(["to 1", "to -1", "arrived -1"], heard);
    }

    [Theory]
    [InlineData(LockUIFlags.None, "play settings mail to 2")]
    [InlineData(LockUIFlags.MainMenuPlayButton, "settings mail to 2")]
    [InlineData(LockUIFlags.All & ~LockUIFlags.MainMenuPlayButton & ~LockUIFlags.MainMenuScreens, "play")]
    [InlineData(LockUIFlags.MainMenuScreens, "to 2")]
    [InlineData(LockUIFlags.All, "")]
    public void ATutorialLeavesOnlyWhatItIsAbout(LockUIFlags flags, string expected)
    {
        // A flag that is set locks something. MainMenuScreens alone silences play, settings and
        // mail but not the bar, so "to 2" remains. In the third case the bar is silent because of
        // other flags in All.
        menu.Selector.SetInteractable(flags);
        menu.Home.SetLockedState(flags);
        // The bar comes last, since a touch on it slides the home page away from under the other
        // buttons.
        foreach (var name in new[] { "Play", "settings", "mail", "jobs tab" }) Host.Tap(menu.Node.Find(name)!);
        Assert.Equal(expected, string.Join(' ', heard));
    }

    [Fact]
    public void NobodyLeavesWhileTheWayToTheBoardIsLocked()
    {
        menu.Home.SetLockedState(LockUIFlags.MainMenuPlayButton);
        Host.PressKey(Key.Escape);
        Assert.Empty(heard);
    }

    [Fact]
    public void RestsWhileTheBoardCoversIt()
    {
        menu.Background.Show();
        menu.Selector.HideCurrentTab();
        // The page goes on running for a moment after it is told to hide, and must have stopped
        // half a second later.
        Assert.True(menu.Home.IsRunning);
        Host.Wait(0.5);
        Assert.False(menu.Home.IsRunning);
        Host.PressKey(Key.Escape);
        Assert.Empty(heard);
        // The level changes while the page rests, so the button must take its text anew when the
        // page returns.
        ProfileStorage.numLevels = 7;
        menu.Background.Hide();
        menu.Selector.ShowCurrentTab();
        Host.PressKey(Key.Escape);
        Assert.Equal(["quit"], heard);
        Assert.Equal("Level 7", menu.Node.Find("Play")!.GetBelow<ButtonFace>()!.Text);
    }

    [Fact]
    public void StaysOnItsPageWhenTheWindowChanges()
    {
        menu.Selector.SetTab(1);
        Host.Wait(1);
        Host.Resize(900, 1200);
        Host.Frames();
        // Index 3 is page 1, as the list begins with page -2. The middle of a window 900 wide is
        // 450.
        Assert.Equal(450, Host.PointOf(menu.Node.AllBelow<MainScreenTab>()[3].Node).X, 0.1);
    }

    /// <summary>The pages that are active.</summary>
    IEnumerable<int> Running => menu.Node.AllBelow<MainScreenTab>().Index().Where(static page => page.Item.IsRunning).Select(static page => page.Index - 2);

    void Swipe(Vector2 speed, int frames, int rest)
    {
        // Starts half the way before the middle, so the swipe is centred on the screen. With a
        // speed of -20 over 20 frames it runs from 560 to 160.
        var point = new Vector2(360, 640) - speed * frames / 2;
        Host.Press(point);
        for (var frame = 0; frame < frames; frame++)
        {
            // A frame passes before each move, so the steps are spread over time and the swipe has
            // a speed.
            Host.Frames();
            Host.Move(point += speed);
        }

        // The finger stays down without moving here, which lets the speed die away before the
        // release.
        Host.Frames(rest);
        Host.Release();
        Host.Frames();
    }

    sealed class PreparedPage(int id, List<string> heard) : MainScreenTab
    {
        public override void Prepare() => heard.Add($"prepare {id}");
    }
}
