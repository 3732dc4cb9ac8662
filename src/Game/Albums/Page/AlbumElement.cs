/*
 * Shows the header of one album and keeps its countdown running. Show fills in everything that
 * depends on the album and its owner, and may be called again to refresh the same album. Between
 * those calls, the timer updates only the time text and the clocks of the rewards, and only while
 * the component is enabled.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>An album's header: its title and time, the ways to the tutorial and the exchange, and its milestones.</summary>
public sealed class AlbumElement : Component, ITimerUpdater
{
    public const float Height = 600;

    readonly Panel cover = new(AlbumLook.ActiveCover);
    readonly Label title = new(Theme.Title) { Touchable = false };
    readonly Label timerText = new(Theme.Small);
    readonly CountBadge exchangeCount = new(9);
    readonly AlbumRewardsBlock rewardsBlock = new();
    readonly Node exchangeBtn;
    AlbumsInitializer? feature;
    Album? album;

    public AlbumElement()
    {
        // The owner is read when the button is pressed, not here, where it is still null. Show has
        // to set it before the player can press.
        exchangeBtn = Buttons.Sign("photo exchange", Surfaces.Paid, Layout.At(1, 1, 150, 150).Move(-34, -36), () => feature!.ShowExchange());
        exchangeBtn.Name = "Exchange";
        exchangeBtn.Add(exchangeCount.Node);
    }

    public void Show(Album shown, AlbumsInitializer owner)
    {
        // Must be read before the album is replaced below. Rewards animate only when the same
        // album is shown again, so switching albums doesn't play changes that never happened.
        var isSame = shown == album;
        (album, feature) = (shown, owner);
        // Comes before the title, whose colour is chosen to suit this style.
        cover.Style = shown.IsActive ? AlbumLook.ActiveCover : AlbumLook.PassedCover;
        (title.Style, title.LocalizedText) = (Theme.OnColor(72, cover.Style), MergeLocalization.Localized(shown.Data.viewResources.name));
        exchangeBtn.Active = owner.Albums.IsExchangeOpen(shown);
        exchangeCount.Count = owner.Albums.CountExchanges(shown);
        rewardsBlock.SetState(shown, animate: isSame, (index, circle) => owner.Albums.ClaimReward(shown, index, circle));
        // Fills in the time at once, so the text of a previous album doesn't stay until the next
        // tick.
        UpdateTimer(Stage.Clock.UtcNow);
    }

    public void UpdateTimer(DateTime now)
    {
        // The component listens from the moment it is enabled, so a tick can come before the first
        // Show.
        if (album is null) return;
        // The countdown needs both an active album and time left. At exactly zero, or with an
        // inactive album whose end time is still ahead, the text says that it has ended.
        var left = album.State.endTime - now;
        timerText.Text = album.IsActive && left > TimeSpan.Zero
            ? $"<sprite name=\"⏳\"> {left.FormatTriple()}"
            : MergeLocalization.GetLocalization("ui_albums_timer_ended");
        rewardsBlock.UpdateClocks(album);
    }

    protected override void Created()
    {
        var help = InfoSign.Build(Layout.At(0.5f, 1, 84, 84).Move(250, -132));
        help.Add(new Panel(Surfaces.Card) { Alpha = 0 });
        help.Add(new Button(() => feature!.ShowTutorial()));
        Node.Add(new Node("Cover", Layout.Fill(20, 6, 20, 20))
        {
            cover,
            AlbumLook.Icon("album host", Layout.At(0, 1, 200, 200).Move(22, -16)),
            new Node("Title", Layout.Top(100, 220).Move(0, -24)) { title },
            AlbumLook.Plate(timerText, AlbumLook.SmallPill, Layout.At(0.5f, 1, 390, 72).Move(0, -138)),
            help,
            exchangeBtn,
            rewardsBlock.Node,
        });
    }

    protected override void Enabled() => TimerController.AddListener(this);

    protected override void Disabled() => TimerController.RemoveListener(this);
}
