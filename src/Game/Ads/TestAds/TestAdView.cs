/*
 * Builds the whole screen of a test ad in Created, then lets Update redraw the countdown from
 * ad.SecondsLeft until the ad raises Watched and ShowEnd swaps the countdown for the continue
 * button. The close button, that button and the back handler all end in ad.Close. The view doesn't
 * remove itself: TestAdViews destroys the layer around it when the ad raises Closed.
 */
using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Ads;

/// <summary>A test ad: the village's notice board, the seconds that are left, and a way out that is always in sight.</summary>
public sealed class TestAdView(TestAd ad, VillageNotice notice) : Component, IBackHandler
{
    readonly ProgressBar progress = new();
    readonly Node waiting = new("Waiting", Layout.At(0.5f, 0.5f, 960, 200).Move(0, -740));
    /// <summary>
    /// Has the same centre as the waiting card, so only one of the two may be active at a time.
    /// </summary>
    readonly Node goOn = new("Go on", Layout.At(0.5f, 0.5f, 560, 160).Move(0, -740)) { Active = false };

    /// <summary>Above every popup.</summary>
    public int priority => int.MaxValue;

    public bool HandleBack()
    {
        ad.Close();
        return true;
    }

    protected override void Created()
    {
        var board = BuildBoard();
        waiting.Add(new Panel(Surfaces.Card));
        waiting.Add(new Node("Hint", Layout.Top(70, 30).Move(0, -22)) { new Label(Theme.Body, Text(ad.IsRewarded ? "ui_test_ad_wait" : "ui_test_ad_break")) });
        waiting.Add(new Node("Time", Layout.Bottom(58, 40).Move(0, 36)) { progress });
        goOn.Add(Buttons.Text(Text(ad.IsRewarded ? "ui_chest_button_claim" : "ui_test_ad_go_on"), Surfaces.Go, Layout.Fill(), ad.Close, ButtonRole.Continue));

        Node.Add(Village.BuildStill());
        Node.Add(new Node("Dusk", Layout.Fill()) { new Panel(new() { Top = Theme.Scrim.WithAlpha(0.1f), Bottom = Theme.Scrim }) });
        Node.Add(board);
        Node.Add(waiting);
        Node.Add(goOn);
        Node.Add(new Node("Mark", Layout.At(0, 1, 420, 100).Move(40, -60))
        {
            new Panel(Surfaces.Pill),
            new Node("Text", Layout.Fill(30, 4, 30, 12)) { new Label(Theme.Number, Text("ui_test_ad_mark")) },
        });
        Node.Add(Buttons.Close(Layout.At(1, 1, 108, 112).Move(-40, -54), ad.Close));

        board.Appear();
        ad.Watched += ShowEnd;
        BackButtonListener.Register(this);
    }

    protected override void Update()
    {
        if (!waiting.Active) return;
        // Runs from 0 to 1: with a quarter of the seconds left it is 0.75.
        progress.Value = (float)(1 - ad.SecondsLeft / TestAd.Seconds);
        // Rounded up, so 4.2 seconds left count as 5, and zero isn't reached while any time
        // remains.
        progress.Text = TimeSpan.FromSeconds(Math.Ceiling(ad.SecondsLeft)).FormatDoubleToSingleSec();
    }

    protected override void Destroyed() => BackButtonListener.UnRegister(this);

    static LocalizedText Text(string key) => MergeLocalization.Localized(key);

    static Node Post(float x) => new("Post", Layout.At(0.5f, 0, 84, 420).Move(x, -340)) { new Panel(Surfaces.Board with { Corner = 20 }) };

    /// <summary>
    /// The side is the horizontal anchor: 0 shifts the pin 30 to the right and 1 shifts it 30 to
    /// the left, so both move inwards.
    /// </summary>
    static Node Pin(float side) => new("Pin", Layout.At(side, 1, 44, 46).Move(side > 0 ? -30 : 30, -28))
    {
        new Panel(Surfaces.Close with { Roundness = 0.5f, EdgeHeight = 6 }),
    };

    /// <summary>
    /// The title lies 520 below the top of the sheet and is 110 high, so the text's inset of 630
    /// starts just under it; change these numbers together. The sheet's pivot is the middle of its
    /// top edge, where the pins are, so that it sways as if it hung from there.
    /// </summary>
    Node BuildBoard() => new("Notice board", Layout.Size(1040, 1180).Move(0, 130))
    {
        Post(-360),
        Post(360),
        new Node("Planks", Layout.Fill()) { new Panel(Surfaces.Board) },
        new Node("Sheet", Layout.Fill(80, 150, 80, 80).WithPivot(0.5f, 1))
        {
            new Panel(Surfaces.Sheet with { Shadow = 14 }),
            IdleMotion.Sway(0.8f),
            Pin(0),
            Pin(1),
            new Node("Light", Layout.At(0.5f, 1, 620, 620).Move(0, 30)) { new Picture("particles/glow.svg") { Tint = "#FFD84A" } },
            new Node("Villager", Layout.At(0.5f, 1, 400, 400).Move(-150, -70)) { new Picture(notice.Villager) },
            new Node("Subject", Layout.At(0.5f, 1, 310, 310).Move(190, -170)) { new Picture(notice.Subject), IdleMotion.Hop(24) },
            new Node("Title", Layout.Top(110, 40).Move(0, -520)) { new Label(Theme.Heading with { Size = 72 }, notice.Title) },
            new Node("Text", Layout.Fill(60, 630, 60, 50)) { new Label(Theme.Body, notice.Text) { Lines = 0 } },
        },
        Ribbon.Build(Text("ui_test_ad_title"), Layout.At(0.5f, 1, 860, 182).Move(0, 86)),
    };

    /// <summary>
    /// Hiding the waiting card also stops the countdown, because Update returns early while that
    /// card is inactive.
    /// </summary>
    void ShowEnd()
    {
        (waiting.Active, goOn.Active) = (false, true);
        goOn.Appear();
    }
}
