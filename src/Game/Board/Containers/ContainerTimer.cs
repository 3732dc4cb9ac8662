namespace Kestova.Game.Board;

/// <summary>A container's recharge timer. It is stored, so it also runs while the game is closed.</summary>
public sealed class ContainerTimer : Component
{
    public ContainerTimer() => On = false;

    /// <summary>Called in each frame, with the time that is left.</summary>
    public required Action<float> Ticked { get; init; }

    /// <summary>Called when the time is over. The stored timer is still there.</summary>
    public required Action Ended { get; init; }

    /// <summary>The timer's total duration in seconds.</summary>
    public float Length { get; set; }

    public float Left { get; private set; }

    /// <summary>The share that is left, from 1 to 0.</summary>
    public float Share => Length > 0 ? Math.Clamp(Left / Length, 0, 1) : 0;

    /// <summary>Starts the timer with the given seconds left.</summary>
    public void Begin(int id, float left)
    {
        Left = left;
        Store(id);
        On = true;
    }

    /// <summary>Stops updating; the stored timer keeps running.</summary>
    public void Stop() => On = false;

    /// <summary>Shortens the timer. It ends in the next frame at the earliest.</summary>
    public void Shorten(int id, float seconds)
    {
        Left -= seconds;
        Store(id);
    }

    /// <summary>Makes a running timer end in the next frame.</summary>
    public void Finish(int id) => Shorten(id, Left);

    /// <summary>The seconds since the stored timer started; null if there is none.</summary>
    public static float? PassedOf(int id) => TimerManager.GetTimer(id, out var timer) ? (float)timer.secondsPassed : null;

    protected override void Update()
    {
        if (Left > 0) Left -= Stage.Clock.Delta;
        if (Left > 0)
        {
            Ticked(Left);
            return;
        }

        On = false;
        Ended();
    }

    void Store(int id) => TimerManager.SetTimer(id, (int)(Length - Left));
}
