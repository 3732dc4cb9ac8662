using System.Globalization;
using Kestova.Game.Progress;
using Kestova.Game.Values;

namespace Kestova.Game.Economy;

/// <summary>Collects the stars that completed orders give, and trades them for chests. The last chest of the list repeats.</summary>
/// <remarks>Players know these stars as hearts, since the star at the top of the screen counts their experience.</remarks>
public sealed class StarsChest : IProgressChest
{
    public const string NUM_STARS = "num_stars";
    public const string TOTAL_STARS_EARNED = "total_stars_earned";
    public const string STAR_CHESTS_OPENED = "star_chests_opened";
    public const string STARS_CHEST_ENABLED_KEY = "stars_chest_enabled";

    IReadOnlyList<ChestsReward> rewardsList = [];
    ChestClaimPopup? claimPopup;

    public event Action? StarAdded;

    /// <summary>The stars not yet spent on a chest.</summary>
    public int starCount { get; private set => field = Store(NUM_STARS, value); } = Read(NUM_STARS);

    public int totalStarsEarned { get; private set => field = Store(TOTAL_STARS_EARNED, value); } = Read(TOTAL_STARS_EARNED);

    public int starChestsOpened { get; private set => field = Store(STAR_CHESTS_OPENED, value); } = Read(STAR_CHESTS_OPENED);

    public bool IsOn { get; private set; }

    public bool IsReady => IsOn && starCount >= Target;

    public int Target => IsOn ? ChestAt(starChestsOpened).target : 0;

    public float Progress => IsOn ? Math.Min(1, starCount / (float)Target) : 0;

    /// <summary>Also gives back the stars that the completed orders prove and the save lacks.</summary>
    public void Init(IReadOnlyList<ChestsReward> rewards, ChestClaimPopup popup, Seasons seasons)
    {
        (rewardsList, claimPopup) = (rewards, popup);
        IsOn = FlexValues.GetBool(STARS_CHEST_ENABLED_KEY) && rewards.Count > 0;
        if (IsOn) CorrectStars(CountTotalStarsFromGoals(seasons));
    }

    public void Reset() => starCount = totalStarsEarned = starChestsOpened = 0;

    /// <summary>Stars count whether the chest is on or not.</summary>
    public void AddStar()
    {
        starCount++;
        totalStarsEarned++;
        StarAdded.Raise();
    }

    public void Open()
    {
        if (!IsReady) return;
        var chest = ChestAt(starChestsOpened);
        claimPopup!.Give(ChestClaimType.Star, chest.rewardItems, RewardOrigin.Unknown, () =>
        {
            starCount -= chest.target;
            starChestsOpened++;
            DataStorage.Save(false);
        });
        var next = Math.Min(starChestsOpened, rewardsList.Count - 1).ToString(CultureInfo.InvariantCulture);
        AnalyticsHub.SendEvent("star_chest_claimed", new Dictionary<string, object> { ["star_chest_id"] = next });
    }

    /// <summary>One star for each completed order, up to the end of the current season.</summary>
    static int CountTotalStarsFromGoals(Seasons seasons)
    {
        var (stars, current) = (0, seasons.CurrentSeason);
        foreach (var season in seasons.seasonsList.Where(static season => season.Valid))
        {
            var levels = season.EpisodeList.SelectMany(static episode => episode.levels);
            stars += levels.Sum(static level => level.Completed ? level.goals.Count : level.goals.Count(static goal => goal.Completed));
            if (season == current) break;
        }

        return stars;
    }

    void CorrectStars(int earned)
    {
        // A damaged count would let the chests be opened again. The spent stars tell it.
        if (totalStarsEarned > 0 && (starChestsOpened == 0 || starChestsOpened > totalStarsEarned)) starChestsOpened = CountPaidWith(earned - starCount);

        // The prices of the opened chests may have changed since, so the total has to prove the same.
        var lacking = earned - PriceOfFirst(starChestsOpened) - starCount;
        if (totalStarsEarned > 0) lacking = Math.Min(lacking, earned - totalStarsEarned);
        starCount += (int)Math.Max(0, lacking);

        // Seasons that have become shorter for a while would otherwise give their stars again when they are whole.
        totalStarsEarned = Math.Max(totalStarsEarned, earned);
    }

    int CountPaidWith(int stars) => Enumerable.Range(1, Math.Max(0, stars)).TakeWhile(chests => PriceOfFirst(chests) <= stars).Count();

    long PriceOfFirst(int chests) =>
        rewardsList.Take(chests).Sum(static chest => (long)chest.target) + Math.Max(0, chests - rewardsList.Count) * (long)rewardsList[^1].target;

    ChestsReward ChestAt(int index) => rewardsList[Math.Min(index, rewardsList.Count - 1)];

    static int Read(string key) => DataStorage.GetCount(key, deviceSpecific: false);

    static int Store(string key, int value)
    {
        DataStorage.SetInt(key, value, false);
        return value;
    }
}
