using System.Globalization;
using Kestova.Game.Economy;
using Kestova.Game.Social;

namespace Kestova.Game.Mail;

/// <summary>When which gift is on offer.</summary>
public sealed record LocalMailSchedule(List<LocalMailScheduleElement>? letters);

/// <param name="letter_id">The name of a <see cref="LetterKind"/>.</param>
/// <param name="start_time">In universal time.</param>
/// <param name="duration">In days.</param>
public sealed record LocalMailScheduleElement(string letter_id, string start_time, float duration)
{
    /// <summary>Names the gift for good: an entry with any other value is a new gift.</summary>
    internal string UniqueId => string.Create(CultureInfo.InvariantCulture, $"{letter_id}{start_time}{duration}");

    /// <summary>Returns whether the gift is on offer at that time. An entry that can't be read is logged and never is.</summary>
    internal bool IsCurrent(DateTime utcNow, out LetterKind kind, out DateTime start)
    {
        var date = InvariantDate.Read(start_time);
        start = date ?? default;
        var hasKind = Enum.TryParse(letter_id, out kind) && Enum.IsDefined(kind);
        if (!hasKind) Log.Error($"Failed to parse letter kind: {letter_id}");
        else if (date is null) Log.Error($"The gift letter {letter_id} is skipped: '{start_time}' is no date.");
        return hasKind && date is not null && start < utcNow && (utcNow - start).TotalDays < duration;
    }
}

/// <summary>What each kind of gift holds.</summary>
public sealed record LocalMailPoolConfig(List<LocalMailPoolElement>? lettersPool)
{
    /// <summary>Whether there is an entry for that kind, of any level.</summary>
    public bool Knows(LetterKind kind) => lettersPool?.Exists(entry => entry.letter_id == kind.ToString()) is true;

    /// <summary>The first entry for that kind whose level the player has reached.</summary>
    public LocalMailPoolElement? TryGetElement(LetterKind kind) =>
        lettersPool?.Find(entry => entry.letter_id == kind.ToString() && entry.level_from <= ProfileStorage.numLevels);
}

/// <param name="expire_time">The letter's lifetime in days.</param>
public sealed record LocalMailPoolElement(string letter_id, int level_from, float expire_time, List<ItemPack>? items);
