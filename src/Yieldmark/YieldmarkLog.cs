/*
 * Puts the tag [Yieldmark] before a message and passes it to Log.Info.
 */
namespace Kestova.AdRevenue;

static class YieldmarkLog
{
    public static void Info(string message) => Log.Info($"[Yieldmark] {message}");
}
