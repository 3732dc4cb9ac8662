/*
 * Draws the entry popup and keeps its text, button and countdown in step with the tower. From Show
 * until Hidden or Destroyed it listens to TimerController, and each update reads the free entries
 * and the saved run anew. Presses go out through OnPlay and OnDecline and the closing through
 * onHide, all set by TowerOfFortuneEntryPopupLogic; the view itself neither pays nor starts
 * anything.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Content.MergeLocalization;

namespace Kestova.Game.Events;

/// <summary>The cook's invitation to the tower, with the price of the next run or the time until a free one.</summary>
public sealed class TowerOfFortuneEntryPopupView : FramedPopup, ITimerUpdater
{
    readonly TowerOfFortuneManager tower;
    readonly Label text = new(Theme.Body), timer = new(Theme.Small);
    readonly PricedButton playBtn = new(Surfaces.Go);

    public TowerOfFortuneEntryPopupView(TowerOfFortuneManager tower)
    {
        this.tower = tower;
        playBtn.OnClick = () =>
        {
            // A start pays first and hides the popup afterwards, so a press is dropped while
            // hiding is blocked.
            if (!IsHideBlocked) OnPlay?.Invoke();
        };
        Frame = TowerLook.Frame(TowerLook.Title, () => HandleBack(),
            BuildPicture(), PopupParts.Heading(Localized("ui_tof_entry_heading")), PopupParts.Text(text), PopupParts.Buy(playBtn),
            PopupParts.Text(timer));
    }

    public event Action? onHide;

    public Action? OnPlay { get; set; }

    /// <summary>Closes the popup, and returns whether it could.</summary>
    public Func<bool>? OnDecline { get; set; }

    public override bool Show()
    {
        // A refused show must not leave a listener behind, so registering waits for the base call
        // to succeed.
        if (!base.Show()) return false;
        TimerController.AddListener(this);
        return true;
    }

    /// <summary>
    /// Without a handler the comparison turns null into false, which means that the popup didn't
    /// close.
    /// </summary>
    public override bool HandleBack() => OnDecline?.Invoke() is true;

    void ITimerUpdater.UpdateTimer(DateTime now)
    {
        if (!IsShown) return;
        var (entries, isRunning) = (tower.FreeEntries, tower.HaveSavedState);
        // This goes first, so that a refill that is due now already shows in the count and the
        // countdown below.
        entries.Update();
        text.Text = GetLocalization(isRunning ? "ui_tof_entry_continue" : "ui_tof_entry_text");
        playBtn.Caption = isRunning ? "" : GetLocalization("ui_play");
        // A saved run outranks free entries, as in the logic's TryToStart: with a run and 2 free
        // entries the button offers to continue, and no entry is used.
        playBtn.Cost = isRunning ? Cost.Free with { LocalizedText = Localized("ui_continue") }
            : entries.Count > 0 ? Cost.Free
            : Cost.Gems(tower.entryPopupLogic.startPrice);
        timer.Node.Active = !isRunning;
        timer.Text = entries.Count > 0
            ? GetLocalization("ui_tof_free_entries", entries.Count)
            : GetLocalization("ui_tof_popup_countdown_on", entries.UntilRefill.FormatTriple());
    }

    protected override void Hidden()
    {
        TimerController.RemoveListener(this);
        onHide?.Invoke();
    }

    /// <summary>
    /// Covers a view that is destroyed without having been hidden.
    /// </summary>
    protected override void Destroyed() => TimerController.RemoveListener(this);

    static Node BuildPicture()
    {
        var cover = TowerLook.Art(TowerLook.Cover, Layout.Size(300, 225).Move(170, 40));
        cover.Rotation = -18;
        cover.Add(IdleMotion.Drift(0, 22, 1.2f));
        return new("Invitation", Layout.Top(440, 10))
        {
            new Panel(TowerLook.Niche),
            new Node("Light", Layout.Fill(6)) { new Mask(38), Sunburst.Build(Layout.Size(900, 900).Move(140, -70), 24, 0.35f) },
            TowerLook.Art(TowerLook.Host, Layout.At(0, 0, 390, 390).Move(10, 6)),
            TowerLook.Art(TowerLook.Plate, Layout.Size(420, 150).Move(170, -135)),
            TowerLook.Art("🪙", Layout.Size(110, 110).Move(70, -100)),
            TowerLook.Art("energy", Layout.Size(110, 110).Move(265, -100)),
            TowerLook.Art("💎", Layout.Size(140, 140).Move(165, -90)),
            new Node("Lifted", Layout.Fill().Move(30, 40)) { cover },
        };
    }
}
