/*
 * Builds pages for the general popups, alerts, reminders and the loading indicator. The builders
 * return a tree with the village in it, and those that must call Show schedule it with
 * Motions.After, so that the call comes after the tree has been handed back. SamplePopup gathers
 * the parts of the popup kit in one frame.
 */
using Kestova.Engine;
using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The general message and confirmation popups.</summary>
static class PopupsScene
{
    /// <summary>
    /// "Reminders" and "Sparkles" share one builder and differ only in the time given, 2.25 against
    /// 0.5, so that the animations are seen at different moments.
    /// </summary>
    public static Exhibit[] Exhibits =>
    [
        new("Popup kit", BuildKit, 1),
        new("Dialog", BuildDialog, 1),
        new("Reminders", BuildReminders, 2.25),
        new("Sparkles", BuildReminders, 0.5),
        new("Leaving", BuildQuit, 1),
        new("Alerts", BuildAlerts, 1),
        new("Waiting", BuildLoading, 1),
    ];

    public static Node BuildQuit()
    {
        var quit = new ApplicationQuitPopupInit();
        // Show waits a moment because the popup gets its place in the tree only in the next
        // statement.
        Motions.After(0.05f, quit.Show);
        return new("Village", Layout.Fill()) { Village.Build(), new Node("Popups", Layout.Fill()) { quit } };
    }

    public static Node BuildKit()
    {
        var opener = new PopupOpener<SamplePopup>(static () => new());
        Motions.After(0.05f, () => opener.Show());
        return new("Village", Layout.Fill()) { Village.Build(), new Node("Popups", Layout.Fill()) { opener } };
    }

    public static Node BuildDialog()
    {
        // The dialog isn't part of the returned tree: ShowDialog is static and gets only texts and
        // null for both callbacks.
        Motions.After(0.05f, static () => NativePopup.ShowDialog("Store", "The store can't be reached. Try again?", "Yes", "No", null, null));
        return Village.Build();
    }

    public static Node BuildReminders()
    {
        // The reminder is marked before its view is built below, and pressing the shop button
        // resets it.
        CTAController.MarkReminder(CTAType.ShopButton);
        var shop = PopupParts.Continue("Shop", static () => CTAController.ResetReminder(CTAType.ShopButton));
        shop.Add(BlinkAnimation.Build(shop.Height / 3));
        shop.Add(CTAController.Build(CTAType.ShopButton));
        var gem = PopupParts.Picture("💎");
        // Places three sparkles in a triangle round the gem: i = -1 gives (-110, 70), 0 gives (0,
        // -100) and 1 gives (110, 70).
        for (var i = -1; i <= 1; i++) gem.Add(UISparkle.Build(Layout.Size(64, 64).Move(110 * i, i == 0 ? -100 : 70)));
        // Not interactable, to show the button's second state. Its node takes the shop button's
        // layout, so the two halves of the pair match.
        var claim = new TwoStateAButton("Claim", Surfaces.Go, ButtonRole.Continue, static () => { }) { interactable = false };
        return new("Village", Layout.Fill())
        {
            Village.Build(),
            PopupFrame.Column("Reminders", null, gem, PopupParts.Pair(shop, new("Claim", shop.Layout) { claim })),
        };
    }

    public static Node BuildAlerts()
    {
        // The size is read while building and captured for the delayed calls. The three messages
        // go to a raised point, the centre and, as the extreme case, the full screen size used as
        // a position.
        var screen = Stage.Current.Screen.Size;
        Motions.After(0.05f, () =>
        {
            UIPoppingAlert.ShowMessage(new(0, screen.Y * 0.3f), AlertType.anotherFiniteContainerIsOpening);
            UIPoppingAlert.ShowMessage(UIPoppingAlert.center, AlertType.energyConsumptionBoosterOn);
            UIPoppingAlert.ShowMessage(screen, AlertType.restorePurchasesError);
        });
        return new("Village", Layout.Fill()) { Village.Build(), new Node("Alerts", Layout.Fill()) { new PoppingAlerts() } };
    }

    public static Node BuildLoading()
    {
        var panel = new Node("Panel", Layout.Size(900, 900)) { new Panel(Surfaces.Card) };
        // The panel is captured here and is in the tree by the time the indicator is shown on it.
        Motions.After(0.05f, () => new LoadingIndicator().Show(panel, 10));
        return new("Village", Layout.Fill()) { Village.Build(), panel };
    }

    /// <summary>Every part of the kit at once.</summary>
    sealed class SamplePopup : FramedPopup
    {
        /// <summary>
        /// Kept in fields because the frame takes the empty row and the countdown first, and the
        /// constructor fills them afterwards.
        /// </summary>
        readonly Node rewards = PopupParts.Rewards();
        readonly Countdown countdown = new();

        public SamplePopup()
        {
            Frame = PopupFrame.Column(
                MergeLocalization.Localized("ui_seasons_card_future"),
                Dismiss,
                PopupParts.Picture("🎁", 220),
                PopupParts.Heading(MergeLocalization.Localized("ui_new_episode_text")),
                PopupParts.Text(MergeLocalization.Localized("ui_coming_soon_text")),
                rewards,
                PopupParts.Countdown(countdown),
                PopupParts.Pair(PopupParts.Buy(Cost.Gems(40), Dismiss), PopupParts.Buy(Cost.Coins(1200), Dismiss, MergeLocalization.Localized("ui_play"))),
                PopupParts.Pair(PopupParts.Buy(Cost.Store("1,99 €"), Dismiss), PopupParts.Buy(Cost.Video, Dismiss)),
                PopupParts.Pair(PopupParts.Buy(Cost.Free, Dismiss), PopupParts.Continue(MergeLocalization.Localized("ui_continue"), Dismiss)));
            // The cast gives the collection expression a type, without which foreach can't run
            // over it.
            foreach (var picture in (string[])["🪙", "💎", "energy"]) rewards.Add(RewardIcon.Build(picture, 50, RewardIcon.Size));
            // More than a day ahead, so the countdown has to show a time beyond 24 hours.
            countdown.CountTo(Stage.Clock.UtcNow.AddHours(26.5));
        }
    }
}
