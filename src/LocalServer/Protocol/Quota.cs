namespace Kestova.LocalServer;

/// <summary>Refuses what one client does more often than a limit allows within a span of time.</summary>
sealed class Quota(int limit, TimeSpan span)
{
    readonly Dictionary<string, int> counts = [];
    DateTimeOffset start;

    public void Spend(string client, DateTimeOffset now)
    {
        // The clock may have been set back.
        if (now - start >= span || now < start)
        {
            start = now;
            counts.Clear();
        }

        var count = counts.GetValueOrDefault(client);
        if (count >= limit) throw new Refusal(429, "That is too much at once. Try again later.");
        counts[client] = count + 1;
    }
}
