namespace Kestova.Game.Shop;

/// <summary>The time at which something last happened on this device, by the player's wall clock.</summary>
sealed class FomoCooldown(string key)
{
    /// <summary>A time in the future was stored while the clock was ahead, and blocks nothing.</summary>
    public bool IsOver(int minutes) =>
        Stage.Current.Clock.Now - DataStorage.GetDateTime(key, true, null) is not { Ticks: >= 0 } passed || passed.TotalMinutes >= minutes;

    public void Start()
    {
        DataStorage.SetDateTime(key, Stage.Current.Clock.Now, true);
        DataStorage.Save(false);
    }
}
