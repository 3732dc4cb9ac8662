/*
 * Compares reported values with the configured targets and unlocks what is reached in the games
 * service. Handle and HandlePassFtue pass entries to TryUnlockAchievement, which queues them and
 * tries a flush at once; without a sign-in they stay queued until a flush that follows one. Unlock
 * makes the call and stores the id only on success, so the stored list keeps later starts from
 * repeating confirmed unlocks.
 */
using System.Globalization;
using Kestova.Services;

namespace Kestova.Game.Platform;

/// <summary>Unlocks each achievement once. What is reached before the sign-in waits for it.</summary>
public sealed class GeneralAchievementsService(GeneralAchievementsRemoteConfig config, IGamesService games)
{
    const string UNLOCKED_ACHIEVEMENTS_KEY = "general_achievements_unlocked";

    readonly List<string> unlockedIds =
        DataStorage.GetObject<List<string>>(UNLOCKED_ACHIEVEMENTS_KEY, JsonUtil.SerializerMode.Default, deviceSpecific: false) ?? [];

    readonly List<GeneralAchievementEntry> pendingEntries = [];
    readonly HashSet<string> underWay = [];

    /// <summary>Unlocks the achievements of that type whose target the value has reached.</summary>
    public void Handle(GeneralAchievementType type, int value)
    {
        foreach (var entry in config.GetEntriesByType(type))
        {
            // A target that isn't a plain whole number, such as "ten" or "1,000", skips just this
            // entry. With target "10", a value of 10 or 12 unlocks and 9 doesn't.
            if (!int.TryParse(entry.targetValue, CultureInfo.InvariantCulture, out var target))
            {
                Log.Error($"[GeneralAchievements] Invalid targetValue '{entry.targetValue}' for achievement '{entry.internalAnalyticsId}'");
            }
            else if (value >= target) TryUnlockAchievement(entry);
        }
    }

    public void HandlePassFtue()
    {
        foreach (var entry in config.GetEntriesByType(GeneralAchievementType.PassFtue)) TryUnlockAchievement(entry);
    }

    public void FlushPendingAchievements()
    {
        if (!games.IsAuthenticated) return;

        var waiting = pendingEntries.ToArray();
        pendingEntries.Clear();
        foreach (var entry in waiting) Unlock(entry);
    }

    void TryUnlockAchievement(GeneralAchievementEntry entry)
    {
        if (unlockedIds.Contains(entry.googleId)) return;
        if (!pendingEntries.Exists(pending => pending.googleId == entry.googleId)) pendingEntries.Add(entry);
        FlushPendingAchievements();
    }

    /// <summary>One that fails is tried again at the next milestone of its type, or at the next start.</summary>
    async void Unlock(GeneralAchievementEntry entry)
    {
        // A milestone repeated during the call queues the entry again, as its id isn't in
        // unlockedIds yet; this stops a second call.
        if (!underWay.Add(entry.googleId)) return;

        var isUnlocked = await games.Unlock(entry.googleId);
        // Freed on failure too, or the retry would be turned away above.
        underWay.Remove(entry.googleId);
        if (!isUnlocked)
        {
            Log.Error(new InfoException($"[GeneralAchievements] Failed to unlock achievement: {entry}"));
            return;
        }

        Log.Info($"[GeneralAchievements] Achievement unlocked: {entry}");
        unlockedIds.Add(entry.googleId);
        DataStorage.SetString(UNLOCKED_ACHIEVEMENTS_KEY, JsonUtil.Serialize(unlockedIds, JsonUtil.SerializerMode.Default), false);
        DataStorage.Save(false);
    }
}
