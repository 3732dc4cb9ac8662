using Kestova.Game.Economy;

namespace Kestova.Game.Events;

/// <summary>The variants of the wheel, as remote values describe them.</summary>
public sealed class LuckyWheelConfig
{
    public List<Record> records = [];

    public sealed class Record : ICheckedRecord
    {
        public string id = "";

        /// <summary>The energy for each token that is left at the end.</summary>
        public int convertedRate;

        /// <summary>In ascending order of their spins.</summary>
        public List<Milestone> milestones = [];

        public string? FindFault() =>
            milestones.Exists(static milestone => milestone.reward.s.Length == 0)
                ? "has a milestone without a reward"
                : Amounts.FindFault(ItemPack.ENERGY, convertedRate);
    }

    public sealed class Milestone
    {
        /// <summary>The pool that fills the wheel on the way to this milestone.</summary>
        public string poolID = "";

        /// <summary>Counted from the start of the wheel.</summary>
        public int spins;

        public ItemPack reward = new();
    }
}

/// <summary>What the slots can hold, and how likely they win.</summary>
public sealed class LuckyWheelPoolsConfig
{
    public List<Pool> pools = [];

    public enum QualityType
    {
        None,
        Common,
        Rare,
        Legend,
    }

    /// <summary>An unknown id is logged.</summary>
    public Pool? Find(string poolID)
    {
        var found = pools.Find(pool => pool.poolID == poolID);
        if (found is null) Log.Error($"The lucky wheel has no pool '{poolID}'.");
        return found;
    }

    public sealed class Pool
    {
        public string poolID = "";
        public Quality common = new();
        public Quality rare = new();
        public Quality legend = new();

        public Quality? Of(QualityType quality) => quality switch
        {
            QualityType.Common => common,
            QualityType.Rare => rare,
            QualityType.Legend => legend,
            _ => null,
        };
    }

    public sealed class Quality
    {
        public const int Unlimited = -1;

        /// <summary>How many slots take this quality. The common one fills the rest, whatever this says.</summary>
        public int pickAmount;

        /// <summary>Of each slot of this quality.</summary>
        public float weight;

        public List<PoolElement> rewards = [];

        /// <summary>The spins after a refill on which it can't win.</summary>
        public int startSpin;

        /// <summary>How often each slot can win between two refills.</summary>
        public int maxWins = 77;
    }

    public sealed class PoolElement : ICheckedRecord
    {
        public ItemPack item = new();
        public int levelFrom;

        /// <summary>The first level that doesn't get it any more; -1 for none.</summary>
        public int levelTo;

        public string? FindFault() => item.s.Length == 0 ? "has no item" : null;

        public bool Suits(int level) => levelFrom <= level && (level < levelTo || levelTo == -1);
    }
}

/// <summary>The weekly plan of wheels.</summary>
public sealed class LuckyWheelScheduleConfig
{
    public bool isActive;
    public int levelFrom;

    /// <summary>No wheel starts before it, and every wheel starts at its time of day.</summary>
    public string startDate = "";

    public float durationH;
    public List<Entry> entries = [];

    public sealed class Entry
    {
        public string id = "";

        /// <summary>The English name of a day, or its number from Sunday as 0.</summary>
        public string day = "";
    }
}
