namespace Kestova.Game.Economy;

/// <summary>Something that the player collects and that flies to a counter.</summary>
public interface ICurrencySystem
{
    /// <summary>Shows a new figure, now that what flew there has landed.</summary>
    void SendUpdateEvent(int value);
}
