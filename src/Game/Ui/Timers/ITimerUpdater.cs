namespace Kestova.Game.Ui;

/// <summary>Something that wants to know the time once a second.</summary>
public interface ITimerUpdater
{
    /// <param name="now">In universal time.</param>
    void UpdateTimer(DateTime now);
}
