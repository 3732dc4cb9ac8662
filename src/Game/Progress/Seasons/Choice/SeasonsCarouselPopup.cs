/*
 * Shows the seasons as cards in a horizontal scroll view and reports which one the player chose.
 * RefreshConfig builds the cards, SetCrosspromo may add one more, and Show then sizes the content,
 * picks the card to start from and lets the cards enter from there outwards. Each change of the
 * scroll position leads to UpdateSizes, which lays all cards out anew around the fractional index
 * Focus. After a drag, Update waits until the scrolling is slow and then settles on the nearest
 * card. The button that opened the popup is moved onto it and returned on hiding.
 */
using System.Globalization;
using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>A carousel of all seasons. The middle card is the largest, and scrolling snaps to a card.</summary>
public sealed class SeasonsCarouselPopup : FramedPopup
{
    /// <summary>The delay in seconds between the entrances of neighbouring cards.</summary>
    const float Apart = 0.1f;

    /// <summary>The scroll speed below which the carousel snaps to a card.</summary>
    const float Slow = 100;

    readonly List<SeasonCarouselItem> items = [];
    readonly Node itemsContainer = new("Cards", Layout.Left(0));
    readonly ScrollView scrollRect;
    readonly Button closeBtn;
    readonly Tap fadeBtn;

    /// <summary>
    /// Indexes agree with those of items up to the current season. Behind it they may differ by
    /// one, because the extra card is inserted there.
    /// </summary>
    List<Season> seasons = [];
    SeasonsBtnController? sourceButton;
    Action<FieldGroup, bool>? seasonClicked;
    Tween? settling;
    bool lastCallFromGameplay, waitForStop;

    SeasonsCarouselPopup()
    {
        var group = new Group();
        scrollRect = new(itemsContainer) { IsHorizontal = true, IsVertical = false };
        scrollRect.Changed += UpdateSizes;
        scrollRect.DragStarted += Release;
        scrollRect.DragEnded += () => waitForStop = true;
        fadeBtn = new(() => TryHide());
        var close = Buttons.Close(Layout.At(1, 1, 118, 122).Move(-50, -220), () => TryHide());
        closeBtn = close.Get<Button>()!;
        Frame = new("Popup", Layout.Fill())
        {
            group,
            new Appearance(group),
            new Node("Dusk", Layout.Fill()) { new Panel(new() { Top = Theme.Scrim, Bottom = Theme.Scrim }), fadeBtn },
            new Node("Window", Layout.Fill()) { scrollRect, itemsContainer },
            close,
        };
    }

    protected override Track? OpeningSound => null;

    /// <summary>The fractional index of the card in the middle.</summary>
    float Focus => scrollRect.Position.X * (items.Count - 1);

    /// <summary>
    /// With 5 cards, a position of 0.6 gives a focus of 2.4 and so card 2. The clamp covers
    /// positions scrolled beyond either end. It needs at least one card, since Math.Clamp throws
    /// when the upper bound is below the lower one.
    /// </summary>
    int NearestItem => (int)Math.Clamp(MathF.Round(Focus), 0, items.Count - 1);

    public static Node Build() => new("Seasons", Layout.Fill()) { new SeasonsCarouselPopup() };

    /// <param name="onSeasonClicked">Gets the season's field, and whether the popup was opened from the board.</param>
    public void Init(Action<FieldGroup, bool> onSeasonClicked) => seasonClicked = onSeasonClicked;

    /// <summary>Rebuilds the cards for the player's progress.</summary>
    public void RefreshConfig(SeasonsConfig config)
    {
        seasons = [.. config.config.seasonsList];
        // This also drops the card from SetCrosspromo, which therefore has to be set again after
        // each refresh.
        items.Clear();
        itemsContainer.Clear();
        var (current, unlockLevel) = (seasons.IndexOf(config.config.CurrentSeason), 1);
        for (var index = 0; index < seasons.Count; index++)
        {
            var season = seasons[index];
            // The order of the tests matters: with five seasons and the third as current, the
            // types are Passed, Passed, Current, Locked, ComingSoon, but a last season that is
            // current stays Current.
            var type = index < current ? SeasonCarouselItemType.Passed
                : index == current ? SeasonCarouselItemType.Current
                : index == seasons.Count - 1 ? SeasonCarouselItemType.ComingSoon
                : SeasonCarouselItemType.Locked;
            var fieldGroup = season.Field?.fieldGroup ?? FieldGroup.CreateCommon();
            var card = new SeasonCarouselItem(type, fieldGroup, season.seasonName, season.seasonArt, unlockLevel, SeasonClicked);
            if (season.seasonArt is null) Content.AssetDeliveryManager.LoadRemoteSprite(season.seasonArtName, card.SetSeasonArt);
            items.Add(card);
            itemsContainer.Add(new Node(season.seasonName, Layout.Size(SeasonCarouselItem.Width, SeasonCarouselItem.Height)) { card });
            // Added after the card is built, so each card gets the number of its own first level.
            // Seasons with 40 and 50 levels give 1, 41 and 91 for the first three cards.
            unlockLevel += season.EpisodeList.Sum(static episode => episode.levels.Count);
        }
    }

    /// <summary>Puts a card right after the current season's, in place of the one that stood there; null only removes that.</summary>
    public void SetCrosspromo(SeasonCarouselItem? card)
    {
        if (items.Find(static item => item.ItemType is SeasonCarouselItemType.Crosspromo) is { } old && items.Remove(old)) old.Node.Destroy();
        if (card is null) return;
        // Only the place in items decides where a card stands, so its node can simply be appended
        // to the container. Without a current season, FindIndex gives -1 and the card comes first.
        items.Insert(items.FindIndex(static item => item.ItemType is SeasonCarouselItemType.Current) + 1, card);
        itemsContainer.Add(new Node("Other game", Layout.Size(SeasonCarouselItem.Width, SeasonCarouselItem.Height)) { card });
    }

    public void Show(SeasonsBtnController button, bool fromGameplay, Season? selected)
    {
        if (!Show()) return;
        (sourceButton, lastCallFromGameplay) = (button, fromGameplay);
        // Has to precede SetItem: the scroll position is a fraction of the content's width, which
        // depends on the number of cards.
        FitWidth();

        // The selected season counts only when coming from the board in its main state. Otherwise,
        // or if the season isn't listed, focus is -1 and the next line takes the last card that is
        // passed or current.
        var focus = fromGameplay && GameplayInterfaceManager.state is GameplayInterfaceState.Main && selected is not null ? seasons.IndexOf(selected) : -1;
        if (focus < 0) focus = items.FindLastIndex(static item => item.ItemType is SeasonCarouselItemType.Current or SeasonCarouselItemType.Passed);
        SetItem(focus, withAnim: false);
        // The delay grows with the distance from the focus: for focus 2 of five cards it is 0.2,
        // 0.1, 0, 0.1 and 0.2 seconds.
        for (var i = 0; i < items.Count; i++) items[i].Show(Math.Abs(focus - i) * Apart);
        button.MoveToScreen(Frame);
    }

    public override bool TryHide(Action? hiddenAction)
    {
        if (!base.TryHide(hiddenAction)) return false;
        var focus = NearestItem;
        for (var i = 0; i < items.Count; i++) items[i].Hide(Math.Abs(focus - i) * Apart);
        sourceButton?.ReturnFromScreen();
        return true;
    }

    public void UpdateCTAs() => items.ForEach(static item => item.UpdateCTA());

    /// <summary>Restricts input to one card, for a tutorial.</summary>
    public void LockToItemForFTUE(int itemIndex)
    {
        // Also cancels a pending snap or running scroll, which could otherwise move the card away
        // after the input is locked.
        SetItem(itemIndex, withAnim: false);
        SetFree(false, itemIndex);
    }

    public Node GetPlayButton(int itemIndex) => items[itemIndex].Node.GetBelow<Button>()!.Node;

    public void Unlock() => SetFree(true, -1);

    protected override void Update()
    {
        // waitForStop is set when a drag ends. It is cleared before snapping, so that one drag
        // leads to one snap.
        if (!waitForStop || MathF.Abs(scrollRect.Velocity.X) >= Slow) return;
        waitForStop = false;
        SetItem(NearestItem, withAnim: true);
    }

    /// <summary>
    /// The exception matters only while locking; -1 matches no card.
    /// </summary>
    void SetFree(bool isFree, int exception)
    {
        scrollRect.On = closeBtn.Interactable = fadeBtn.On = isFree;
        for (var i = 0; i < items.Count; i++) items[i].SetLockedState(!isFree && i != exception);
    }

    void Release()
    {
        // A new drag or a new target takes over from the running scroll; without this, both would
        // move the content.
        settling?.Stop();
        waitForStop = false;
    }

    void SetItem(int index, bool withAnim)
    {
        Release();
        // Removes what is left of the swing, so that it doesn't carry the content past the target.
        scrollRect.Velocity = default;
        // The first card is at 0 and the last at 1. A single card would otherwise divide by zero.
        var position = new Vector2(items.Count > 1 ? index / (items.Count - 1f) : 0, 0);
        if (withAnim)
        {
            settling = scrollRect.ScrollTo(position, 0.4f).Ease(Ease.InOutSine).Unscaled();
            return;
        }

        scrollRect.Position = position;
        UpdateSizes();
    }

    /// <summary>Leaves room beside the outer cards, so that they too can come to the middle.</summary>
    void FitWidth() => itemsContainer.Width = Frame.Width + (SeasonCarouselItem.SmallWidth * (items.Count - 1));

    void UpdateSizes()
    {
        // Starts where a full-size first card would be centred. Each earlier card at least one
        // place away adds 624, the same as one step of the scroll range, so the focused card is
        // centred too. In a frame 1080 wide, card 2 starts at 150 + 1248 and the content is
        // scrolled by 1248.
        var (focus, left) = (Focus, (Frame.Width - SeasonCarouselItem.Width) / 2);
        for (var i = 0; i < items.Count; i++) left = items[i].Stand(left, MathF.Abs(focus - i));
    }

    void SeasonClicked(FieldGroup fieldGroup)
    {
        // A choice counts only if the popup agrees to close; otherwise neither the callback nor
        // the event follows.
        if (!TryHide()) return;
        seasonClicked?.Invoke(fieldGroup, lastCallFromGameplay);
        AnalyticsHub.SendEvent(new AnalyticsEvent("season_selected") { data = { ["season"] = fieldGroup.Subtype.ToString(CultureInfo.InvariantCulture) } });
    }

    /// <summary>Hides the popup only after the cards have left.</summary>
    sealed class Appearance(Group group) : PresenterBehaviour
    {
        protected override Tween GetTweenShow()
        {
            group.Opacity = 0;
            return group.FadeTo(1, 0.2f);
        }

        /// <summary>
        /// The delay equals the time the middle card takes to leave. Its neighbours finish at 0.4
        /// seconds, during the fade, which ends at 0.5.
        /// </summary>
        protected override Tween GetTweenHide() => group.FadeTo(0, 0.2f).Delay(0.3f);
    }
}
