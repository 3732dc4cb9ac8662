using Kestova.Game.Audio;
using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>Lies over the button of a locked slot. A tap shakes the lock and says why, and buys nothing.</summary>
public sealed class SlotLockView : Component
{
    const float UnlockDelay = 0.4f;

    static readonly PanelStyle veil = new() { Top = new(1, 0.97f, 0.9f, 0.45f), Bottom = new(1, 0.97f, 0.9f, 0.45f), Roundness = 1 / 3f };

    readonly Func<bool> isCovered;
    readonly Picture lockImage = new("🔒") { Touchable = false };
    readonly Node sign, cover;
    Tween? shake;
    bool isLocked;

    /// <param name="isCovered">The lock doesn't open while the player couldn't see it.</param>
    public SlotLockView(Func<bool> isCovered)
    {
        this.isCovered = isCovered;
        cover = new("Cover", Layout.Fill()) { new Panel(veil), new Button(Refuse), new ButtonSound(Tracks.Refused) };
        sign = new("Lock", Layout.At(0, 1, 80, 80).Move(-26, 44).WithPivot(0.5f, 0.5f)) { lockImage };
        _ = new Node("Slot lock", Layout.Fill()) { cover, sign, this };
    }

    /// <summary>The button works from this call on, while the lock may still be opening.</summary>
    public void SetLocked(bool locked)
    {
        var opens = isLocked && !locked && IsRunning;
        cover.Active = isLocked = locked;
        if (opens) Run(Unlock());
        else sign.Active = locked;
    }

    void Refuse()
    {
        shake?.Finish();
        shake = sign.ShakePosition(new(20, 0), 0.2f, vibrato: 20, randomness: 0);
        UIPoppingAlert.ShowMessage(Stage.Screen.FromWorld(Node.WorldCenter), AlertType.offerSystemLockedSlot);
    }

    IEnumerator<Wait> Unlock()
    {
        while (isCovered()) yield return Wait.NextFrame;
        new Sequence(sign)
            .Wait(UnlockDelay)
            .Append(sign.ScaleTo(0.6f, 0.5f).Ease(Ease.OutExpo))
            .Call(() => lockImage.Sprite = Stage.Pictures["🔓"])
            .Append(sign.ScaleTo(1.2f, 0.3f).Ease(Ease.OutExpo))
            .Join(sign.MoveBy(new(0, 100), 0.7f).Ease(Ease.OutExpo))
            .Join(lockImage.FadeTo(0, 0.6f).Delay(0.2f));
    }
}
