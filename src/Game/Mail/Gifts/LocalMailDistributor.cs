using Kestova.Ads;
using Kestova.Game.Social;
using Kestova.Game.Tutorials;
using Kestova.Game.Values;

namespace Kestova.Game.Mail;

/// <summary>Makes gift letters from the remote schedule, without a server, and remembers which were read and claimed.</summary>
public sealed class LocalMailDistributor
{
    public const string ScheduleKey = "gift_letters_schedule";

    const string PoolKey = "gift_letters_pool";
    const string RecordsKey = "LocalMailDistributor.local_letters";

    readonly List<Letter> letters = [];

    /// <summary>The letters made in this run, the oldest first. They stay for the run, even when their time is over.</summary>
    public IReadOnlyList<Letter> runtimeLocalLetters => letters;

    /// <summary>Makes the letters that are due and weren't made yet.</summary>
    public void Distribute()
    {
        if (FlexValues.GetObject<LocalMailSchedule>(ScheduleKey)?.letters is not { } schedule) return;
        if (FlexValues.GetObject<LocalMailPoolConfig>(PoolKey) is not { } pool) return;
        var records = StoredList.Read<LocalLetter>(RecordsKey);
        foreach (var entry in schedule)
        {
            if (!entry.IsCurrent(Stage.Current.Clock.UtcNow, out var kind, out var start)) continue;
            if (!pool.Knows(kind)) Log.Error($"The gift letter {kind} is skipped: {PoolKey} has no entry for it.");
            var record = records.Find(record => record.uniqueId == entry.UniqueId);
            if (pool.TryGetElement(kind) is not { } gift || record is { deleted: true }) continue;
            if (letters.Exists(letter => letter.uniqueId == entry.UniqueId)) continue;
            var wrong = gift.items?.Find(static item => !item.CheckIfEligible());
            if (gift.items is not { Count: > 0 } items || wrong is not null)
            {
                var fault = wrong is null ? "no items" : $"{wrong.x} of '{wrong.s}', which can't be given";
                Log.Error($"The gift letter {kind} is skipped: its entry in {PoolKey} has {fault}.");
                continue;
            }

            // No letter can have come before the player did.
            var received = Selvane.installDateUtc is { } installed && installed > start ? installed : start;
            var letter = Letter.Create(kind, "gift_header", "gift_sender", "gift_message", received, TimeExtensions.Hours(24 * gift.expire_time));
            (letter.uniqueId, letter.items, letter.read) = (entry.UniqueId, items, record?.read ?? false);

            // This gift thanks those who were playing when it was announced.
            letter.deleted = kind is LetterKind.FacebookGift && !FTUEFirstController.FTUEIsCompleted;
            letters.Add(letter);
            Store(letter);
        }
    }

    /// <summary>Stores whether the letter was read and deleted, and stops listing a deleted one.</summary>
    internal void Store(Letter letter)
    {
        if (letter.deleted) letters.Remove(letter);
        var others = StoredList.Read<LocalLetter>(RecordsKey).Where(record => record.uniqueId != letter.uniqueId);
        StoredList.Write(RecordsKey, [.. others, new LocalLetter(letter.uniqueId!, letter.deleted, letter.read)]);
    }

    sealed record LocalLetter(string uniqueId, bool deleted, bool read);
}
