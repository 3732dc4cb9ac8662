namespace Kestova.Game.Ui;

/// <summary>A listener that is given the time once a second.</summary>
public interface ITimerUpdater
{
    /// <param name="now">In universal time.</param>
    void UpdateTimer(DateTime now);
}
