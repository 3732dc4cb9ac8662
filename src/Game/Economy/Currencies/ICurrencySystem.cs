namespace Kestova.Game.Economy;

/// <summary>Something that the player collects and that flies to a counter.</summary>
public interface ICurrencySystem
{
    /// <summary>Updates the counter after the flying icons have landed.</summary>
    void SendUpdateEvent(int value);
}
