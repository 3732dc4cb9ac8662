using System.Globalization;
using System.Text.Json.Serialization;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Social;

namespace Kestova.Game.Events;

public sealed partial class TowerOfFortuneManager
{
    /// <summary>The run, as it is stored after every step. All its dishes are filled at the start, so a restart changes none.</summary>
    public sealed class State
    {
        public string? startSource;

        /// <summary>The gems paid to enter; 0 for a free entry.</summary>
        public int startPrice;
        public string? completion;

        /// <summary>The index of the first round that isn't won; the number of rounds when all are.</summary>
        public int round;
        public int spentGem;
        public int earnedGem;
        public int playOnCount;

        /// <summary>How often playing on was paid with gems, which is the place in the list of prices.</summary>
        public int playOnGemCount;
        public string? timeStart;

        /// <summary>Null between runs.</summary>
        public List<TowerOfFortuneRound>? rounds;
        [JsonPropertyName("rvUsed")] public bool rvToContinueUsed;

        public double timeSpent => DateTime.TryParse(timeStart, CultureInfo.InvariantCulture, out var start)
            ? (Stage.Current.Clock.Now - start).TotalSeconds
            : 0;

        /// <summary>Null between runs and at the top of the tower.</summary>
        [JsonIgnore] public TowerOfFortuneRound? Current => rounds?.ElementAtOrDefault(round);

        public static State Load()
        {
            var state = DataStorage.GetObject<State>(STATE, JsonUtil.SerializerMode.Default, deviceSpecific: false) ?? new();
            if (state.rounds is null) return state;
            if (state.rounds.Count == 0 || !state.rounds.TrueForAll(IsWhole))
            {
                Log.Error("The stored run of the tower of fortune is damaged, and is dropped.");
                return new();
            }
            foreach (var reward in state.rounds.SelectMany(static round => round.generatedRewards))
            {
                if (reward is { chainName: null or "" }) reward.chainName = reward.chainType.ToString();
            }
            state.round = state.rounds.TakeWhile(static round => round.played).Count();
            return state;
        }

        /// <summary>It goes to the disk at once, so that ending the game can't undo a fish bone.</summary>
        public void Save()
        {
            DataStorage.SetString(STATE, JsonUtil.Serialize(this, JsonUtil.SerializerMode.Default), false);
            DataStorage.Save(true);
            RemoteSavesManager.Save();
        }

        public void Reset()
        {
            playOnCount = playOnGemCount = spentGem = earnedGem = round = 0;
            (completion, rounds) = ("", null);
            timeStart = Stage.Current.Clock.Now.ToString(CultureInfo.InvariantCulture);
        }

        /// <summary>Lifts a cover.</summary>
        /// <returns>Whether that dish could be picked.</returns>
        public bool Pick(int dish)
        {
            if (Current is not { } current || !current.CanPick(dish)) return false;
            if (current.generatedRewards[dish] is null) current.failed = true;
            else (current.played, current.selectedReward, round) = (true, dish, round + 1);
            Save();
            return true;
        }

        /// <summary>What has been won so far, one pack for each kind.</summary>
        public List<ItemPack> GetCurrentRewards() =>
        [
            .. from priority in TowerOfFortuneBalance.SortPriorities
               from won in (rounds ?? []).Take(round)
               let reward = won.generatedRewards[won.selectedReward]
               where reward?.type == priority
               group reward.count by new ItemPack(reward, ResourcesPack.instance).s into same
               select new ItemPack(same.Key, same.Sum()),
        ];

        static bool IsWhole(TowerOfFortuneRound? round) =>
            round is { generatedRewards.Count: TowerOfFortuneRound.DishCount, selectedReward: >= 0 and < TowerOfFortuneRound.DishCount };
    }

    /// <summary>Winnings that an earlier version of the game has stored without paying them.</summary>
    sealed class CurrentRewards
    {
        [JsonInclude] public List<StoredReward> rewards { get; init; } = [];
    }

    sealed class StoredReward
    {
        [JsonInclude] public RewardType type { get; init; }

        [JsonInclude] public string chainName { get; init; } = "";

        [JsonInclude] public int order { get; init; }

        [JsonInclude] public int amount { get; init; }

        public ItemPack ToPack() =>
            new(new Reward { type = type, chainName = chainName, order = order, count = amount }, ResourcesPack.instance);
    }
}
