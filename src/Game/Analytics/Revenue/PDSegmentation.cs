/*
 * Matches the player against remote lists of segments and stores the id of the one found. Init
 * publishes the stored segment, then has it recalculated whenever SegmentationRFM raises
 * onPurchasesUpdated and shortly after the program is unpaused. RecalculateSegment writes and
 * reports only a changed id, but sets the user property on each run that has a config.
 */
using System.Globalization;
using Kestova.Game.Values;

namespace Kestova.Analytics;

/// <summary>Keeps the player in one payer segment, and reports each change. A segment is only ever left for another that matches.</summary>
public static class PDSegmentation
{
    const string PD_SEGMENT_USER_PROPERTY_NAME = "pd_segment", PD_SEGMENT_SAVE_KEY = "ProfileStorage_pd_segment", NON_PAYER = "non_payer";
    const float LongestDelay = 3;

    static string Segment => DataStorage.GetString(PD_SEGMENT_SAVE_KEY, false, "");

    public static void Init()
    {
        Analytics.AddParameter(PD_SEGMENT_USER_PROPERTY_NAME, Segment is "" ? NON_PAYER : Segment);
        SegmentationRFM.onPurchasesUpdated += RecalculateSegment;
        // A random share of LongestDelay passes first, so the work doesn't fall into the moment of
        // return.
        EngineEventsHelper.onApplicationUnpaused.Add(static () => EngineEventsHelper.StartRoutine(FindSegmentDelayed()));
    }

    public static void RecalculateSegment()
    {
        if (FlexValues.GetObject<PDSegmentationConfig>("pd_segmentation_config", JsonUtil.SerializerMode.Fast) is not { } config)
        {
            Log.Error(new InfoException("PDSegmentation Config is null"));
            return;
        }

        // Only a player with no stored segment and no revenue can become a non-payer by default;
        // one who already has a segment keeps it when nothing matches.
        var isNewNonPayer = Segment is "" && SegmentationRFM.iapRevenueTotal == 0;
        // Percentile segments take precedence: the dormant ones are evaluated only if no
        // percentile segment was found.
        var match = FindSegment(config.percentileSegments) ?? FindSegment(config.dormantSegments)
            ?? (isNewNonPayer ? new Match(NON_PAYER) : null);
        if (match is not null && match.Id != Segment)
        {
            DataStorage.SetString(PD_SEGMENT_SAVE_KEY, match.Id, false);
            DataStorage.Save(false);
            Analytics.SendEvent(new("pd_segment_updated")
            {
                data =
                {
                    ["version"] = config.version,
                    ["rank"] = match.Rank,
                    ["segment_id"] = match.Id,
                    ["segment_type"] = match.Type,
                    ["boundaries"] = match.Boundaries,
                },
            });
        }

        Analytics.AddParameter(PD_SEGMENT_USER_PROPERTY_NAME, Segment);
    }

    /// <summary>Much else happens when the player comes back.</summary>
    static IEnumerator<Wait> FindSegmentDelayed()
    {
        yield return Wait.RealSeconds(Stage.Current.RandomSource.Value * LongestDelay);
        RecalculateSegment();
    }

    static Match? FindSegment(SegmentData[] segments)
    {
        var index = Array.FindIndex(segments, static segment => segment.IsUserInSegment());
        // A first match with an empty id counts as no match, and the segments after it aren't
        // tried.
        if (index < 0 || segments[index] is not { segment_id.Length: > 0 } found) return null;

        // The rank counts from 1 within its own list: the segment at index 2 is reported as "3".
        return new(found.segment_id, (index + 1).ToString(CultureInfo.InvariantCulture), found.Type, found.boundaries);
    }

    sealed record Match(string Id, string Rank = "NULL", string Type = "NULL", string Boundaries = "NULL");
}
