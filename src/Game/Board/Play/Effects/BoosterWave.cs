using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>Runs the wave of a booster over the field, and keeps board and interface locked until it has passed.</summary>
public sealed class BoosterWave(GameplayScene scene) : Component
{
    /// <summary>How long the player watches the clocks run down after the wave.</summary>
    const float AfterSeconds = 1;

    readonly BoosterWaveAnimation animation = new();

    protected override void Created()
    {
        Node.Add(animation);
        scene.gameState.OnFieldSpeedupBoosterStarted += Start;
    }

    void Start(List<IBoosterSpeedup> containers, Cell?[,] cells, Int2 start, float delay)
    {
        scene.board.SetInputLock(true, skipKillTweens: true);
        scene.locks.Hold();
        Motions.After(delay, () => animation.StartAnimation(cells, start, () =>
        {
            foreach (var container in containers) container.UnpauseChargeTimers(false);
            Motions.After(AfterSeconds, End).Of(Node);
        })).Of(Node);
    }

    void End()
    {
        scene.board.SetInputLock(OpenedPopupTracker.anyPopupsOpened, skipKillTweens: true);
        scene.locks.Release();
    }
}
