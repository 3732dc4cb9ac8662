/*
 * Lays out the popup once and refills it for each container. Show opens the frame, sets the texts
 * and picture, has FillItems assign the drops to a fixed set of cells, and passes their count to
 * AnimateDrops, which schedules the cells and then the tap hint. Init has to supply the callbacks
 * before the first Show if anyone is to hear of it. The music lowered by Show is restored in
 * Hidden.
 */
using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Shows a container that the player has for the first time, and what it gives.</summary>
public sealed class NewContainerPopupView : FramedPopup
{
    /// <summary>
    /// Two lines of four cells at most; further drops aren't shown.
    /// </summary>
    const int MAX_DROP_ELEMENTS_COUNT = 8, LINE_ELEMENTS_COUNT = 4;
    const float hintAppearanceDelay = 0.3f, hintAppearanceDuration = 0.2f, hintHidingDuration = 0.2f;
    const float QuietMusic = 0.3f;
    /// <summary>
    /// HeadHeight is the height of the plate without any drops; FillItems adds the lines.
    /// </summary>
    const float Width = 1060, CellSide = 204, Gap = 30, HeadHeight = 728;

    readonly Label title = new(Theme.Title);
    readonly AsyncPicture container = new();
    readonly Label containerName = new(Theme.Heading) { Touchable = false };
    readonly NewContainerPopupDropElement[] elements = new NewContainerPopupDropElement[MAX_DROP_ELEMENTS_COUNT];
    readonly Label tapHint = new(Theme.Caption with { Size = Theme.Body.Size }) { Touchable = false };
    readonly Node plate;

    Sequence? arrival;
    Action? onShow, onHide;

    public NewContainerPopupView()
    {
        var drops = new Node("Drops", Layout.Bottom(0).Move(0, 26))
        {
            new Grid(LINE_ELEMENTS_COUNT, new(CellSide)) { Spacing = Gap, Align = new(0.5f, 1) },
            new Fit(width: false),
        };
        for (var i = 0; i < elements.Length; i++)
        {
            elements[i] = new();
            drops.Add(new Node("Drop", Layout.Size(CellSide, CellSide)) { elements[i] });
        }

        var content = new Node("Content")
        {
            new Node("Light", Layout.At(0.5f, 1, 760, 760).Move(0, 160)) { Glow() },
            new Node("Container", Layout.At(0.5f, 1, 360, 360).Move(0, -40)) { container.Picture, IdleMotion.Hop() },
            new Node("Name", Layout.Top(80).Move(0, -430)) { containerName },
            drops,
        };
        Frame = PopupFrame.Build(title, new(Width, HeadHeight), null, content);
        // Read after the frame is built, which gives the content its parent. FillItems resizes
        // this node, and the hint is anchored to its lower edge so that it follows.
        plate = content.Parent!;
        plate.Add(new Node("Hint", Layout.At(0.5f, 0, 900, 80).Move(0, -130)) { tapHint });
        Frame.Add(new Button(Dismiss) { Role = ButtonRole.Dismiss });
    }

    /// <summary>
    /// Counts the arrival of the cells too, so NewContainerPopupInit accepts no other container
    /// until it ends.
    /// </summary>
    public override bool AnimationInProgress => base.AnimationInProgress || arrival is { IsActive: true };

    protected override Track OpeningSound => Tracks.Fanfare;

    public static Node Build() => new("New container", Layout.Fill()) { new NewContainerPopupView() };

    public void Init(Action onShow, Action onHide) => (this.onShow, this.onHide) = (onShow, onHide);

    public bool Show(ItemData newContainer)
    {
        // If the base refuses to open, nothing has been touched yet: music, texts and cells stay
        // as they are, and the caller doesn't mark the container as shown.
        if (!Show()) return false;
        SoundController.FadeOutMusic(QuietMusic);
        Haptic.Play(Haptic.HapticType.Success);
        title.LocalizedText = MergeLocalization.Localized(
            newContainer.isLowestTierContainer ? "ui_new_container_unlock_header" : "ui_new_container_upgrade_header");
        container.Show(newContainer.GetSprite);
        containerName.LocalizedText = MergeLocalization.Localized(newContainer.title);
        tapHint.LocalizedText = MergeLocalization.Localized("ui_new_container_tap_hint");
        // Must precede AnimateDrops, which scales the hint up from here.
        tapHint.Node.Scale = Vector2.Zero;
        AnimateDrops(FillItems(newContainer));
        onShow?.Invoke();
        return true;
    }

    public override bool TryHide(Action? hiddenAction)
    {
        // The cells shrink only once the base has agreed to hide; otherwise an open popup would
        // lose its content.
        if (!base.TryHide(hiddenAction)) return false;
        foreach (var element in elements) element.AnimateHiding();
        tapHint.Node.ScaleTo(0, hintHidingDuration).Ease(Ease.InBack);
        return true;
    }

    protected override void Hidden()
    {
        SoundController.FadeInMusic();
        onHide?.Invoke();
    }

    /// <summary>Delays the board lock so that items that have just landed can finish animating.</summary>
    protected override void CountAsOpen()
    {
        Run(OneFrameLater());
        IEnumerator<Wait> OneFrameLater()
        {
            yield return Wait.NextFrame;
            OpenedPopupTracker.PopupOpened(Node, transparentPopup: true);
        }
    }

    static Node Glow()
    {
        var light = new Picture("particles/glow.svg") { Tint = "#FFC21F", Touchable = false };
        return new("Glow", Layout.Fill()) { light, new NewContainerHighlight(light) };
    }

    int FillItems(ItemData newContainer)
    {
        var drops = ShownDropItem.Compare(newContainer);
        // Only logged: the popup still opens, with no cells and the plate at HeadHeight.
        if (drops.Count == 0)
        {
            DebugEx.LogError(
                LogModule.GameState,
                $"Achieved Container with empty drop!Container chain {newContainer.ChainName},order {newContainer.Order}");
        }

        var count = Math.Min(drops.Count, MAX_DROP_ELEMENTS_COUNT);
        for (var i = 0; i < elements.Length; i++)
        {
            // Every cell is hidden first, so those filled for an earlier container with more drops
            // don't remain.
            elements[i].Hide();
            if (i < count) elements[i].Setup(drops[i].data, drops[i].isNew, drops[i].isHigherChance);
        }

        // Rounds up: 5 drops give (5 + 4 - 1) / 4 = 2 lines, and a height of 728 + 2 * (204 + 30)
        // = 1196.
        var rows = (count + LINE_ELEMENTS_COUNT - 1) / LINE_ELEMENTS_COUNT;
        plate.Height = HeadHeight + rows * (CellSide + Gap);
        return count;
    }

    void AnimateDrops(int count)
    {
        arrival = new(Node);
        arrival.Unscaled();
        for (var i = 0; i < count; i++)
        {
            elements[i].ScaleToZero();
            elements[i].AnimateAppearing(arrival, i, count);
        }

        // The hint waits for the marks: with 8 drops the last mark starts at 1.5 s and ends at
        // 1.7, and the hint starts at 2.4. With no drops it starts at once.
        arrival.Insert(hintAppearanceDelay * count, tapHint.Node.ScaleTo(1, hintAppearanceDuration).Ease(Ease.OutBack));
    }
}
