/*
 * Drops items on a repeating tween, with taps as a second way in, and spends charges but no
 * energy. Restoring, a finished recharge, leaving a bubble and, after a delay, unlocking all lead
 * to StartAutoSpawn. A tick or an accepted tap goes to Spawn, which draws an item, and then to
 * SpawnItemAfterAnimation, which raises the spawn event and reduces the charge when the wind-up
 * ends. The tween runs until the inherited charges are used up, or until a lock, a bubble or
 * hiding stops it.
 */
using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>A container that empties itself onto the board, and takes no energy.</summary>
public sealed class ItemAutoSpawnContainer : ItemContainer
{
    /// <summary>
    /// The period equals the wind-up of two 0.1 s steps in SpawnItemAfterAnimation, so one drop's
    /// animation is ending as the next begins.
    /// </summary>
    const float SPAWN_PERIOD_TIME = 0.2f, AUTO_SPAWN_START_DELAY = 0.5f;

    readonly SpawnEffect spawnEffect = SpawnEffect.Build(Layout.Fill());
    Tween? startDelayTween, spawnTween;

    static bool IsBoardShown => !GameScreensTranslator.IsInVillage;

    public override void Restore()
    {
        base.Restore();
        StartAutoSpawn();
        Signs.Sparkles.Hide();
        if (hasCapacity) Signs.Sparkles.Show();
    }

    /// <summary>Starts dropping items until it is empty.</summary>
    public void StartAutoSpawn()
    {
        // Restore can get here twice, through RestoreTimer and ReadyToSpawn and then directly, so
        // a running tween is kept instead of doubling the drop rate.
        if (spawnTween is { IsActive: true } || !hasCapacity || !CanWork) return;
        spawnTween = Motions.Every(SPAWN_PERIOD_TIME, Spawn).Of(this);
    }

    public override void Select(bool withAnim, Vector2 delta)
    {
        var isActivated = IsSecondTap(withAnim);
        SoundController.PlaySound(Tracks.Refused);
        if (!isActivated || !CanWork) return;
        if (!hasCapacity) Haptic.Play(Haptic.HapticType.Warning);
        else if (GetNearestFreeCell?.Invoke(delta, Cell!) is { } cell) Spawn(cell, manual: true);
        else UIPoppingAlert.ShowMessage(Stage.Pointer.Position, AlertType.boardFull);
    }

    public override void SetLockedState(bool isLocked)
    {
        base.SetLockedState(isLocked);
        // A lock that follows an unlock within 0.5 s cancels the pending start, and a repeated
        // unlock restarts the delay.
        startDelayTween?.Stop();
        if (isLocked || !hasCapacity) spawnTween?.Stop();
        else startDelayTween = Motions.After(AUTO_SPAWN_START_DELAY, StartAutoSpawn).Of(this);
    }

    public override void SetActiveBubble(bool isActive, int timer, Action? createCoin)
    {
        base.SetActiveBubble(isActive, timer, createCoin);
        if (isActive) spawnTween?.Stop();
        else StartAutoSpawn();
    }

    public override void ReadyToSpawn()
    {
        base.ReadyToSpawn();
        StartAutoSpawn();
    }

    /// <summary>It costs no energy, so it shows another effect instead of the energy badge.</summary>
    public override void StartEnergyAnimation()
    {
        // With the badge hidden, the Signs.Energy.IsActive checks in RestoreTimer and Recharged
        // still let ReadyToSpawn run, which restarts the drops.
        Signs.Energy.Hide();
        spawnEffect.Hide();
        spawnEffect.Show(2 * spawnEffect.AnimationLength);
    }

    public override void ShowTimerIndicator()
    {
        base.ShowTimerIndicator();
        spawnEffect.Hide();
    }

    public override void SetActiveContainerEffects(bool isLocked)
    {
        if (isLocked) spawnEffect.Hide();
        base.SetActiveContainerEffects(isLocked);
    }

    public override void RemoveTweensRoutines()
    {
        base.RemoveTweensRoutines();
        StopEverything();
    }

    public override void Hide()
    {
        base.Hide();
        StopEverything();
    }

    private protected override void BuildView()
    {
        base.BuildView();
        Node.Add(spawnEffect.Node);
    }

    void Spawn() => Spawn(FindCell(manual: false), manual: false);

    void Spawn(Cell? cell, bool manual)
    {
        // The cell only decides whether the wind-up may start; the target is looked up again when
        // it ends.
        if (!hasCapacity || !IsBoardShown || cell is null) return;
        var index = Drops.Draw();
        var drop = index < 0 ? Drops.Default : Drops.items[index].currentItemData;
        if (drop is not null) SpawnItemAfterAnimation(drop, manual);
    }

    void SpawnItemAfterAnimation(ItemData drop, bool manual)
    {
        // The charge is reduced only in the callback, so a drop given up there takes nothing from
        // it.
        new Sequence(Body)
            .Append(Body.ScaleTo(new Vector2(0.7f, 1), 0.1f))
            .Append(Body.ScaleTo(1, 0.1f))
            .OnDone(() =>
            {
                // The board may have changed during the wind-up animation.
                if (!hasCapacity || !IsBoardShown || FindCell(manual) is not { } cell) return;
                OnSpawnItem(drop, cell);
                ReduceContainerCapacity();
                // ReduceContainerCapacity refills the capacity from the next charge, so this is
                // reached only after the last one.
                if (!hasCapacity) spawnTween?.Stop();
            });
    }

    Cell? FindCell(bool manual)
    {
        if (Cell is null) return null;
        return manual ? GetNearestFreeCell?.Invoke(Vector2.Zero, Cell) : GeFreeCellAround?.Invoke(Cell);
    }

    void StopEverything()
    {
        startDelayTween?.Stop();
        spawnTween?.Stop();

        // A tap may have started another spawn while the first was animating.
        Stage.Tweens.StopAll(Body);
        spawnEffect.Hide();
        Signs.Sparkles.Hide();
        // A wind-up stopped midway could leave the body narrowed towards 0.7.
        Body.Scale = Node.Scale = Vector2.One;
    }
}
