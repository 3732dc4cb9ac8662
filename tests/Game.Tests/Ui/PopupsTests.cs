/*
 * Follows popups through opening, closing and failing, together with the tracker that knows which
 * are open. Open shows a Plain popup on its own node and waits for it to settle, and BackKey
 * presses Escape and waits for the result. Other tests cover the quit question, an interrupted
 * presenter, the loading indicator and the alerts. Many of them ask twice on purpose, to show that
 * the second request neither counts nor calls back.
 */
using System.Numerics;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class PopupsTests : GameFixture
{
    readonly Node screen = new("Popups", Layout.Fill());

    public PopupsTests()
    {
        MergeLocalization.Init(LocalizationTable.Read(ResourcesPack.Load().localizationTableDefault));
        Stage.Root.Add(new Node("Interface") { new Canvas(new(Theme.Width, Theme.Height)), screen });
    }

    [Fact]
    public void TheBackKeyLeadsOutOfTheUppermost()
    {
        var locks = new List<bool>();
        OpenedPopupTracker.lockGameBoard = (isLocked, _) => locks.Add(isLocked);
        var (lower, upper) = (Open("Lower"), Open("Upper"));
        Assert.Equal(upper.Node, OpenedPopupTracker.lastOpenedPopup);

        BackKey();
        Assert.Equal((true, false), (lower.IsShown, upper.IsShown));
        Assert.True(OpenedPopupTracker.anyPopupsOpened);
        BackKey();
        Assert.False(lower.IsShown || OpenedPopupTracker.anyPopupsOpened);
        // The board is locked with the first popup and released with the last, with no call for
        // those in between.
        Assert.Equal([true, false], locks);
    }

    [Fact]
    public void TheBackKeyDoesNothingUnderTwoFingers()
    {
        var popup = Open("Popup");
        // Two fingers go down and only one is lifted later, so the key works again while the other
        // still rests on the screen.
        for (var finger = 0; finger < 2; finger++) Stage.Input.Report(new(InputKind.FingerDown));
        BackKey();
        Assert.True(popup.IsShown);
        Stage.Input.Report(new(InputKind.FingerUp));
        BackKey();
        Assert.False(popup.IsShown);
    }

    [Fact]
    public void APopupCountsAsOpenUntilTheLastOfItIsGone()
    {
        var popup = Open("Popup");
        var gone = 0;
        Assert.False(popup.Show());
        Assert.True(popup.TryHide(() => gone++));
        // While the popup is leaving, it takes neither request, and the refused callback is never
        // called: gone ends at 1, not 2.
        Assert.False(popup.Show() || popup.TryHide(() => gone++));
        Assert.Equal((0, true), (gone, OpenedPopupTracker.anyPopupsOpened));
        Host.Wait(1);
        Assert.Equal((1, false), (gone, OpenedPopupTracker.anyPopupsOpened));
    }

    [Fact]
    public void APopupThatCouldNotBeBuiltCanBeAskedForAgain()
    {
        var opener = new Opener();
        screen.Add(opener);
        // Both requests of the first round share one failed build, hence the single error. In the
        // second round both get the same view, but only the first Show on it returns true, so
        // Shown is 1.
        for (var attempt = 0; attempt < 2; attempt++)
        {
            opener.Show();
            opener.Show();
            Host.Wait(0.5);
        }

        Assert.Equal(1, opener.Shown);
        Assert.Single(Errors);
    }

    [Fact]
    public void LeavingTheGameIsAskedForOnce()
    {
        var quit = new ApplicationQuitPopupInit();
        screen.Add(quit);
        quit.Show();
        Host.Wait(1);
        BackKey();
        // The back key closes the question without leaving the game, and the question can be asked
        // again.
        Assert.False(Host.HasQuit || OpenedPopupTracker.anyPopupsOpened);

        quit.Show();
        Host.Wait(1);
        Host.Tap(screen.Find("Button")!);
        Assert.True(Host.HasQuit);
    }

    [Fact]
    public void WhoIsMovedAwayInTheMiddleComesBackToTheSamePlace()
    {
        var presenter = new PresenterMove(new(0, 300));
        screen.Add(new Node("View", Layout.Size(100, 100)) { presenter });
        var told = new List<string>();
        presenter.Show(() => told.Add("shown"));
        Host.Wait(0.1);
        presenter.Hide(() => told.Add("hidden"));
        Host.Wait(0.1);
        presenter.Show(() => told.Add("shown again"));
        // Ends the motion at once and calls back. The two callbacks before it were replaced in
        // mid-motion and stay silent, and the rest position isn't taken from where the view
        // happened to be.
        presenter.Break(complete: true);
        Assert.Equal(["shown again"], told);
        Assert.Equal(Vector2.Zero, presenter.Node.Position);
    }

    /// <summary>The seconds after which it has begun to leave, whatever a second request says.</summary>
    [Theory]
    [InlineData(0.5f, 0.6)]
    [InlineData(10, 9.7)]
    public void LoadingEndsByItself(float timeout, double stay)
    {
        var (loading, told) = (new LoadingIndicator(), 0);
        loading.Show(screen, timeout, () => told++);
        // Refused while the first is shown. If it counted, told would reach 101 or the indicator
        // would stay on.
        loading.Show(screen, 100, () => told += 100);
        Host.Wait(stay + 0.25);
        Assert.Equal((true, 0), (loading.Shown, told));
        Host.Wait(0.1);
        Assert.Equal((false, 1), (loading.Shown, told));
        // Nothing is left to hide, so this callback isn't called either.
        loading.Hide(() => told++);
        Assert.Equal(1, told);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    [InlineData(1, 1)]
    public void AnAlertCanBeReadWhereverItRises(float x, float y)
    {
        screen.Add(new PoppingAlerts());
        // Starts in each corner of the screen in turn, where the plate would stick out if it
        // weren't pushed inwards.
        UIPoppingAlert.ShowMessage(Stage.Screen.Size * new Vector2(x, y), AlertType.energyConsumptionBoosterOn);
        Host.Wait(2.5);
        var plate = screen.Find("Plate")!;
        Span<Vector2> corners = stackalloc Vector2[4];
        plate.GetWorldCorners(corners);
        foreach (var corner in corners)
        {
            // Turns a corner into its share of the screen, where 0 and 1 are the edges.
            var share = Stage.Screen.FromWorld(corner) / Stage.Screen.Size;
            Assert.True(share is { X: >= 0 and <= 1, Y: >= 0 and <= 1 }, $"{corner} is beyond the screen.");
        }

        Host.Wait(2);
        Assert.False(plate.Exists);
    }

    Plain Open(string name)
    {
        var popup = new Plain();
        screen.Add(new Node(name, Layout.Fill()) { popup });
        Assert.True(popup.Show());
        Host.Wait(0.5);
        return popup;
    }

    void BackKey()
    {
        Host.PressKey(Key.Escape);
        Host.Wait(0.5);
    }

    sealed class Plain : FramedPopup
    {
        public Plain() => Frame = PopupFrame.Build("", new(600, 600), () => TryHide(), new Node("Content"));
    }

    /// <summary>Its popup can only be built at the second attempt.</summary>
    sealed class Opener : PopupInstantiateAsync<Plain>
    {
        /// <summary>
        /// Static, because the factory goes to the base constructor and can't use the instance. The
        /// constructor sets it back to 0, so each new Opener fails first.
        /// </summary>
        static int attempts;

        public Opener() : base(static () => attempts++ > 0
            ? new("Late", Layout.Fill()) { new Plain() }
            : throw new InvalidOperationException("as asked")) => attempts = 0;

        public int Shown { get; private set; }

        public void Show() => GetView(view => Shown += view.Show() ? 1 : 0);
    }
}
