namespace Kestova.Game.Ui;

/// <summary>A listener that is given the time once a second.</summary>
public interface ITimerUpdater
{
    /// <param name="now">The current time in UTC.</param>
    void UpdateTimer(DateTime now);
}
