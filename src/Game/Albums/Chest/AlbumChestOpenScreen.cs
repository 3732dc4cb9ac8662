/*
 * Plays one opening from the falling chest to the closed screen. Open stores the data and starts
 * the fall, OnChestOpened sends out the cards and schedules the rest, Flash develops them, and
 * ShowFooter finally allows closing. Buttons, background taps and the back key all end in Close,
 * which reports the player's choice through onHidden once the screen has left.
 * AlbumChestOpenScreenLogic waits for that call before it shows the next opening.
 */
using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>Album chests being opened: undeveloped photos fly out, a camera flashes, and the pictures come through.</summary>
public sealed class AlbumChestOpenScreen : ChestClaimPopupBase
{
    const float PhotoWidth = 600, RewardFlyAnimationTime = 0.7f, FlashAt = 0.9f, DevelopSeconds = 0.9f;

    static readonly PanelStyle darkroom = new() { Top = "#2A1140F5", Bottom = "#7A2358F0" };

    readonly List<AlbumChestRewardElement> activeRewards = [];
    readonly Panel flashFullscreen = new(new() { Top = Color.White, Bottom = Color.White }) { Alpha = 0, Touchable = false };
    readonly Node flashSpark = new("Spark", Layout.At(0.5f, 0.36f, 400, 400).WithPivot(0.5f, 0.5f)) { new Picture("sunburst") { Touchable = false } };
    readonly Label duplicates = new(AlbumLook.Announcement) { Touchable = false }, rollsCount = new(Theme.Title) { Touchable = false };
    readonly RedDotAnimation cta = new();
    readonly Node footer, goToCollectionButton;
    AlbumChestOpenScreenData data = null!;
    Action<bool>? onHidden;
    /// <summary>
    /// Set by ShowFooter and cleared by Close, so hiding is blocked during the animation, again
    /// while the screen leaves, and at the start of the next opening.
    /// </summary>
    bool canHide;

    public AlbumChestOpenScreen()
    {
        var size = Layout.Size(440, 140);
        goToCollectionButton = Buttons.Text(MergeLocalization.Localized("ui_albums_go_to_album"), Surfaces.Other, size, () => Close(true), ButtonRole.Other);
        goToCollectionButton.Add(new Node("News", Layout.At(1, 1, 52, 52).Move(12, 12)) { cta });
        footer = new("Footer", Layout.Bottom(300).Move(0, 90).WithPivot(0.5f, 0.5f))
        {
            new Node("Duplicates", Layout.Top(90, 60)) { duplicates },
            new Node("Buttons", Layout.Bottom(140))
            {
                new Row { Spacing = 44 },
                goToCollectionButton,
                Buttons.Text(MergeLocalization.Localized("ui_continue"), Surfaces.Go, size, () => Close(false), ButtonRole.Continue),
            },
        };
        Display.Find("Background")!.Add(new Tap(() => Close(false)));
        Display.Add(new Node("Rolls", Layout.At(0.5f, 0.22f, 220, 110).Move(390, 0)) { rollsCount });
        Display.Add(footer);
        Display.Add(flashSpark);
        Display.Add(new Node("Flash", Layout.Fill()) { flashFullscreen });
    }

    /// <summary>From when the chest falls until the screen is gone.</summary>
    public bool IsOpen => Display.Active;

    public bool ContinueBtnReady => canHide;

    protected override bool IsHideBlocked => !canHide;

    /// <param name="hasCTA">Whether something waits in the albums; null to offer no way there.</param>
    /// <param name="hidden">Gets whether the player wants to go to the albums.</param>
    public void Open(AlbumChestOpenScreenData opening, bool? hasCTA, Action<bool> hidden)
    {
        (data, onHidden) = (opening, hidden);
        // The footer is still active from an earlier opening, as Close doesn't switch it off.
        footer.Active = flashSpark.Active = false;
        // Three cases: null hides the button, false shows it without the red dot, and true shows
        // it with the dot.
        goToCollectionButton.Active = hasCTA is not null;
        cta.UpdateState(hasCTA is true);
        rollsCount.Text = opening.ChestRollsCount > 1 ? $"x{opening.ChestRollsCount}" : "";
        duplicates.LocalizedText = opening.TotalDuplicateCount > 0 ? AlbumLook.Duplicates(opening.TotalDuplicateCount, isOnDark: true) : "";

        Show();
        Node.MoveToFront();
        OpenedPopupTracker.PopupOpened(Display, transparentPopup: false);
        SoundController.PlaySound(Tracks.ChestOpen);
        StartChestFallAnimation(new(Stage.Pictures["album chest"], Stage.Pictures["album chest open"], darkroom));
    }

    public override bool HandleBack() => Close(false);

    public override bool TryHide(Action? hiddenAction) => Close(false, hiddenAction);

    protected override void OnChestOpened()
    {
        var room = PhotoCard.Size(PhotoWidth).SizeDelta + new Vector2(60, 90);
        var positions = LootPlaces.Find(data.PhotoIDs.Count, LootContainer.Size, room, out var scale);
        // The cards start one after another, but the delays never add up to more than half a
        // second: 4 photos are 0.05 s apart, 20 photos 0.025 s.
        var pause = Math.Min(0.5f / positions.Count, 0.05f);
        var unseen = data.NewPhotoIDs.ToHashSet();
        foreach (var (i, id) in data.PhotoIDs.Index())
        {
            // Remove succeeds once for each id, so if a chest gives the same new photo twice, only
            // the first card is marked as new and the second counts as a duplicate.
            var element = new AlbumChestRewardElement(PhotoWidth, data.Album?.GetResourcesByID(id), isNew: unseen.Remove(id));
            activeRewards.Add(element);
            LootContainer.Add(element.Node);
            element.Fly(Mouth, positions[i], scale, turn: i % 2 == 0 ? 3 : -3, RewardFlyAnimationTime, i * pause);
        }

        // The flash must come after the last card has landed. With 4 photos, that card starts at
        // 0.15 s and flies for 0.7 s, so it lands at 0.85 s; the flash follows at 1.1 s and the
        // footer at 2 s.
        new Sequence(Node).Wait(FlashAt + positions.Count * pause).Call(Flash).Wait(DevelopSeconds).Call(ShowFooter);
    }

    void Flash()
    {
        var spark = flashSpark.Get<Picture>()!;
        (flashSpark.Active, flashSpark.Scale, spark.Alpha) = (true, default, 1);
        flashSpark.ScaleTo(5, 0.5f).Ease(Ease.OutExpo);
        spark.FadeTo(0, 0.5f).Ease(Ease.InSine).OnDone(() => flashSpark.Active = false);
        SoundController.PlaySound(data.NewPhotoIDs.Count > 0 ? Tracks.Fanfare : Tracks.RewardGained);
        // Developing begins when the white is at its strongest, 0.1 s in, so that the change of
        // the pictures starts behind it.
        new Sequence(flashFullscreen)
            .Append(flashFullscreen.FadeTo(0.9f, 0.1f))
            .Call(() => activeRewards.ForEach(static element => element.Develop(DevelopSeconds)))
            .Append(flashFullscreen.FadeTo(0, 0.5f));
    }

    void ShowFooter()
    {
        footer.Active = canHide = true;
        footer.Appear();
    }

    bool Close(bool toAlbums, Action? hiddenAction = null)
    {
        // The base gets null instead of hiddenAction, which is kept for the end of Leave. If the
        // base refuses, nothing has been changed yet and the caller gets false.
        if (!base.TryHide(null)) return false;
        canHide = false;

        // Until the screen is gone, another press of the back key must not reach the board behind it.
        BackButtonListener.Register(this);
        // The list is emptied at once, but the nodes stay in LootContainer to shrink and are
        // removed when the screen has left.
        foreach (var element in activeRewards) element.Node.ScaleTo(0, 0.2f).Ease(Ease.InBack);
        activeRewards.Clear();
        Leave(() =>
        {
            LootContainer.Clear();
            BackButtonListener.UnRegister(this);
            OpenedPopupTracker.PopupHidden();
            hiddenAction?.Invoke();
            // Comes last because it lets the owner go on to the next opening, which needs the
            // container empty and the popup signed off.
            onHidden?.Invoke(toAlbums);
        });
        // True means that closing has begun; the callbacks follow when Leave has finished.
        return true;
    }
}
