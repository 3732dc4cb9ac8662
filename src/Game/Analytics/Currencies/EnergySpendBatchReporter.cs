/*
 * Sums up energy spending per sink, sink type and activity variant, and sends each sum as one
 * event. Report adds to a batch and keeps the earliest due time; OnUpdate sends what is due.
 * Pausing, quitting, a change of screen or activity, and Stop send everything at once. Without
 * Start nothing is sent until Flush is called.
 */
using Kestova.Game.Screens;

namespace Kestova.Analytics;

/// <summary>Batches the energy spent on containers: taps on the same target within a minute become one event.</summary>
/// <param name="getSpentTotal">All energy that was ever spent.</param>
/// <param name="getActivityVariant">The variant of the activity on the screen.</param>
public sealed class EnergySpendBatchReporter(Func<int> getSpentTotal, Func<string>? getActivityVariant)
{
    const double WINDOW_SEC = 60;

    readonly Dictionary<Group, Sum> buffers = [];
    /// <summary>
    /// The time when the oldest batch is due, or infinity with no batches, so most updates cost one
    /// comparison.
    /// </summary>
    double nextFlush = double.PositiveInfinity;
    bool started;

    static double Now => Stage.Current.Clock.RealTime;

    public void Start()
    {
        if (started) return;
        started = true;
        EngineEventsHelper.onUpdate.Add(OnUpdate);
        EngineEventsHelper.onApplicationPaused.Add(Flush);
        EngineEventsHelper.onApplicationQuit.Add(Flush);
        GameplayInterfaceManager.onScreenOrActivityChanged += Flush;
    }

    public void Stop()
    {
        if (!started) return;
        started = false;
        Flush();
        EngineEventsHelper.onUpdate.Remove(OnUpdate);
        EngineEventsHelper.onApplicationPaused.Remove(Flush);
        EngineEventsHelper.onApplicationQuit.Remove(Flush);
        GameplayInterfaceManager.onScreenOrActivityChanged -= Flush;
    }

    public void Report(int amount, EnumCurrencySink sink, EnumCurrencySinkType sinkType)
    {
        if (amount < 1) return;
        var group = new Group(sink, sinkType, getActivityVariant?.Invoke() ?? "");
        // A new batch takes the current time as its start; later spends keep it, so steady tapping
        // can't push the deadline back.
        var sum = buffers.GetValueOrDefault(group, new(0, 0, Now));
        buffers[group] = sum with { Amount = sum.Amount + amount, Count = sum.Count + 1 };
        nextFlush = Math.Min(nextFlush, sum.Since + WINDOW_SEC);
    }

    public void Flush() => SendOlderThan(double.PositiveInfinity);

    void OnUpdate()
    {
        if (Now >= nextFlush) SendOlderThan(Now - WINDOW_SEC);
    }

    /// <summary>
    /// Sends the batches begun at or before the given time and recomputes the deadline from the
    /// rest. With batches begun at 100 and 130, the update at 160 sends the first and sets the
    /// deadline to 190.
    /// </summary>
    void SendOlderThan(double time)
    {
        nextFlush = double.PositiveInfinity;
        // Goes over a copy, because batches are removed on the way.
        foreach (var (group, sum) in buffers.ToArray())
        {
            if (sum.Since > time)
            {
                nextFlush = Math.Min(nextFlush, sum.Since + WINDOW_SEC);
                continue;
            }

            buffers.Remove(group);
            // The total is read at sending, so batches sent together normally carry the same one,
            // not the total at the time of their taps.
            Analytics.SendEvent(new EventCurrencyEnergySpend(sum.Amount, getSpentTotal(),
                group.SinkType, group.Sink, group.Variant, sum.Count, (int)Math.Round(Now - sum.Since)));
        }
    }

    readonly record struct Group(EnumCurrencySink Sink, EnumCurrencySinkType SinkType, string Variant);

    /// <param name="Since">The real time of the first spend in the batch.</param>
    readonly record struct Sum(int Amount, int Count, double Since);
}
