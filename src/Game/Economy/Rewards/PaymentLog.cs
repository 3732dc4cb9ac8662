namespace Kestova.Game.Economy;

/// <summary>
/// Logs what the player gains and why, so that support can follow a reward that somebody misses. Each payment has one line, such as
/// "[Payment] order 1/2/3: experience +12, coins +5 = 120, fr3 +1 in the rewards box".
/// </summary>
public static class PaymentLog
{
    static Payment? current;

    /// <summary>Puts all gains until it is disposed on one line. Null within a payment that has the same cause.</summary>
    public static IDisposable? Begin(RewardOrigin origin)
    {
        var cause = origin.Describe();
        return current?.Cause == cause ? null : current = new(cause, current);
    }

    /// <param name="origin">Where it comes from, unless a payment has begun that says so.</param>
    public static void Add(string gain, RewardOrigin origin)
    {
        if (current is not null) current.Gains.Add(gain);
        else Write(origin.Describe(), gain);
    }

    public static void ResetAll() => current = null;

    static void Write(string cause, string gains) => Log.Info($"[Payment] {cause}: {gains}");

    sealed class Payment(string cause, Payment? outer) : IDisposable
    {
        public string Cause => cause;

        public List<string> Gains { get; } = [];

        public void Dispose()
        {
            current = outer;
            if (Gains.Count > 0) Write(cause, string.Join(", ", Gains));
        }
    }
}
