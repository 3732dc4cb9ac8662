namespace Kestova.Game.Events;

/// <summary>Collects the stars that completed orders give.</summary>
public sealed class StarsChest
{
    public const string NUM_STARS = "num_stars";

    const string TOTAL_STARS_EARNED = "total_stars_earned";

    /// <summary>Those that no chest has been paid with yet.</summary>
    public int starCount { get; private set; } = DataStorage.GetInt(NUM_STARS, false, 0);

    public int totalStarsEarned { get; private set; } = DataStorage.GetInt(TOTAL_STARS_EARNED, false, 0);

    public void Reset()
    {
        DataStorage.SetInt(NUM_STARS, starCount = 0, false);
        DataStorage.SetInt(TOTAL_STARS_EARNED, totalStarsEarned = 0, false);
    }

    public void AddStar()
    {
        DataStorage.SetInt(NUM_STARS, ++starCount, false);
        DataStorage.SetInt(TOTAL_STARS_EARNED, ++totalStarsEarned, false);
    }
}
