using System.Globalization;

namespace Kestova.Game.Board;

/// <summary>A shuffle bag: each outcome is in it in proportion to its probability, so a rare one can't be missed for long.</summary>
public sealed class PseudoRandom
{
    /// <summary>More than any container is tapped. A damaged save may hold a number that would take seconds to replay.</summary>
    const int MaxStep = 1_000_000;

    readonly double[] probabilities;
    readonly IReadOnlyList<object>? objects;
    readonly double maxMistakeChance;
    readonly RandomSource random;
    readonly Queue<int> distribution;

    /// <summary>How many random numbers have been drawn, so that a restored bag can resume its sequence.</summary>
    int randomState;

    /// <param name="maxMistakeChance">How far the shares in the bag may be off, which decides its size.</param>
    /// <param name="seed">Makes the shuffles repeatable. Required to restore a saved state.</param>
    /// <param name="state">Ignored if it doesn't fit, as after an update that has removed an outcome.</param>
    public PseudoRandom(IReadOnlyList<double> probabilities, double maxMistakeChance, int? seed = null, State? state = null)
    {
        if (probabilities.Count == 0) throw new ArgumentException("Probabilities list cannot be empty");
        var sum = probabilities.Sum();
        this.probabilities = [.. probabilities.Select(probability => probability / sum)];
        this.maxMistakeChance = Math.Max(maxMistakeChance, Math.Pow(10, -this.probabilities.Max(DigitsOf)));
        random = new((ulong)(seed ?? Stage.Current.RandomSource.Range(0, int.MaxValue)));
        if (seed is not null && state is not null && Fits(state))
        {
            while (randomState < state.step) RandomNext();
            distribution = new(state.distribution);
            return;
        }

        distribution = new(GetMinimalIndexesForDistribution(this.probabilities, this.maxMistakeChance));
    }

    public PseudoRandom(IReadOnlyList<double> probabilities, IReadOnlyList<object> objects, double maxMistakeChance, int? seed = null, State? state = null)
        : this(probabilities, maxMistakeChance, seed, state)
    {
        ArgumentNullException.ThrowIfNull(objects);
        if (objects.Count != probabilities.Count) throw new ArgumentException("Length of objects list must match probabilities list");
        this.objects = objects;
    }

    public int GetNextIndex()
    {
        if (distribution.Count == 0)
        {
            foreach (var index in GetMinimalIndexesForDistribution(probabilities, maxMistakeChance)) distribution.Enqueue(index);
        }

        return distribution.Dequeue();
    }

    public object GetNextObject() => (objects ?? throw new InvalidOperationException("This bag was made without objects."))[GetNextIndex()];

    public State GetState() => new() { distribution = [.. distribution], step = randomState };

    public int RandomNext()
    {
        randomState++;
        return random.Range(0, int.MaxValue);
    }

    /// <summary>One full bag, shuffled.</summary>
    public List<int> GetMinimalIndexesForDistribution(IReadOnlyList<double> probabilities, double m)
    {
        if (probabilities.Count == 0) throw new ArgumentException("Probabilities array cannot be null or empty.");
        if (m is < 0 or > 1) throw new ArgumentOutOfRangeException(nameof(m), "Max mistake chance must be between 0 and 1.");
        if (Math.Abs(probabilities.Sum() - 1) > 1e-6) throw new ArgumentException("Probabilities must sum to 1.");
        var bag = new List<int>();
        for (var i = 0; i < probabilities.Count; i++)
        {
            var count = (int)Math.Round(1 / m * probabilities[i], MidpointRounding.ToEven);
            bag.AddRange(Enumerable.Repeat(i, Math.Max(0, count)));
        }

        if ((m + 1) * 100 < bag.Count) DebugEx.LogError(LogModule.GameState, "Distribution could be too big");
        return [.. bag.OrderBy(_ => RandomNext())];
    }

    bool Fits(State state) =>
        state.step is >= 0 and <= MaxStep && Array.TrueForAll(state.distribution, index => index >= 0 && index < probabilities.Length);

    /// <summary>The number of decimal places, which sets the precision of the bag.</summary>
    static int DigitsOf(double probability) => Math.Max(0, (probability - Math.Truncate(probability)).ToString(CultureInfo.InvariantCulture).Length - 2);

    /// <summary>The saved state of a bag.</summary>
    public sealed class State
    {
        /// <summary>What is left in the bag, the next one first.</summary>
        public int[] distribution = [];

        public int step;
    }
}
