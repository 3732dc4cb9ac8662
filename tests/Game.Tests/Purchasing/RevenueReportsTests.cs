/*
 * Checks what the game reports about money: payer segments and totals after a purchase, the marks
 * that a piggy bank crosses, and ad revenue counted in steps. The segment test plays a whole
 * purchase through PurchaseFixture, the piggy bank test needs only a connected AnalyticsReader,
 * and the ad test swaps the analytics service once the game runs.
 */
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class RevenueReportsTests : PurchaseFixture
{
    [Fact]
    public void APlayerMovesThroughThePayerSegments()
    {
        // The "broken" segment has an unfinished expression, hence the expected fault, and must
        // not stop the others. The bounds of "payer" enclose 4.99, the price of the pack.
        Values["pd_segmentation_config"] = """
            {"version":"1","dormantSegments":[{"segment_id":"sleeper","days":14,"boundaries":"revenue > 0"}],"percentileSegments":[
            {"segment_id":"broken","days":7,"percentile":400,"boundaries":"percentile >"},
            {"segment_id":"payer","days":7,"percentile":50,"boundaries":"percentile > 4.98 && percentile < 5"}]}
            """;
        ExpectFaults("gives neither true nor false");
        Start();
        Return(days: 0);
        BuyPack();
        Complete(TestPayment.Paid);
        Assert.Equal(["4.99", "4.99"], [Reports.Parameters["rfm_monetary"], Reports.Parameters["IAP_LTV"]]);
        // Time since the purchase grows to 10 and then 31 days, and only the latter exceeds the 14
        // days of "sleeper".
        Return(days: 10);
        Return(days: 21);

        // Events and Details run in parallel, so the index of a name finds its parameters.
        var changes = Reports.Details.Where((_, index) => Reports.Events[index] == "pd_segment_updated");
        Assert.Equal(["non_payer NULL", "payer 2", "sleeper 1"], changes.Select(static change => $"{change["segment_id"]} {change["rank"]}"));
        // The recent sum has fallen to zero, while the lifetime value keeps the 4.99.
        Assert.Equal(
            ["0.", "4.99", "sleeper"], [Reports.Parameters["rfm_monetary"], Reports.Parameters["IAP_LTV"], Reports.Parameters["pd_segment"]]);

        void Return(int days)
        {
            Host.StayAway(TimeSpan.FromDays(days));
            Host.FastForward(TimeSpan.FromSeconds(4));
        }
    }

    [Theory]
    [InlineData(40, 100, new[] { 2 })]
    [InlineData(40, 60, new[] { 1 })]
    [InlineData(50, 99, new int[0])]
    public void APiggyBankReportsTheMarksThatItCrosses(int from, int to, int[] milestones)
    {
        var reports = new AnalyticsReader();
        AnalyticsHub.Connect(reports);
        // The marks lie at 50 and 100. From 40 to 100 both are crossed but only the higher, 2, is
        // reported; from 50 to 99 nothing is, since 50 was already reached.
        EventPiggyBankMilestoneFill.TrySend(new(0, 1, "lot"), milestone: 50, fullCapacity: 100, from, to);
        Assert.Equal(milestones, reports.Details.Select(static report => (int)report["milestone"]));
    }

    [Theory]
    [InlineData(10, 4, 0.07)]
    [InlineData(0, 0, 0)]
    public void AdRevenueIsCountedInWholeSteps(int cents, int events, double rest)
    {
        Values["ua_ad_revenue_Nc_count_value"] = cents;
        Start();
        var counted = 0;
        // Swapped after Start, which creates services of its own.
        Outside.Services = Outside.Services with { Analytics = new CloudCounter(name => counted += name == "ad_10c_count" ? 1 : 0) };
        // With steps of 10 cents, the third 0.04 makes 0.12: one event, 0.02 left. Adding 0.35
        // gives 0.37: three more events, 0.07 left. With 0 cents nothing is counted or stored.
        foreach (var revenue in new[] { 0.04, 0.04, 0.04, 0.35 })
        {
            EventCloudAdRevenue.TrySend(new(new("unit") { Format = AdInfo.RewardedFormat, Revenue = revenue }));
        }

        Assert.Equal(events, counted);
        Assert.Equal(rest, DataStorage.GetFloat("EventFirebaseAdRevenue_cumulative_revenue", false, 0), 0.001);
    }

    sealed class CloudCounter(Action<string> logged) : ICloudAnalytics
    {
        public Task<string?> GetAppInstanceId() => Task.FromResult<string?>(null);

        public void SetUserId(string userId) { }

        public void SetUserProperty(string name, string? value) { }

        public void SetConsent(bool isGranted) { }

        public void LogEvent(string name, IReadOnlyDictionary<string, object> parameters) => logged(name);
    }
}
