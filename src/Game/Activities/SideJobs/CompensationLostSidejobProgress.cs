using Kestova.Game.Economy;
using Kestova.Game.Progress;

namespace Kestova.Game.Activities;

/// <summary>Sends a gift for each side job that an earlier version of the game left unfinished, once.</summary>
static class CompensationLostSidejobProgress
{
    const string Gift = "en3";
    const int KnownQuests = 15;

    /// <summary>The old jobs repeat every five ids; these are the numbers of their names.</summary>
    static readonly int[] names = [2, 5, 3, 4, 1];

    /// <param name="sendRewardsByEmail">Gets the key of a title, an id and the rewards.</param>
    public static void Send(Action<string, string, List<ItemPack>> sendRewardsByEmail)
    {
        if (ProfileStorage.currentQuests is not { Length: > 0 } stored) return;

        foreach (var quest in DataStorage.ReadRecord<CurrentQuests>(stored, JsonUtil.SerializerMode.Fast)?.questIDs ?? [])
        {
            var save = DataStorage.ReadRecord<QuestSave>(ProfileStorage.GetQuestSave(quest), JsonUtil.SerializerMode.Fast);
            if (save?.questState is QuestState.Started or QuestState.Expired) sendRewardsByEmail(TitleOf(quest), quest.FullID, [new(Gift, 1)]);
        }

        ProfileStorage.currentQuests = null;
    }

    static string TitleOf(QuestIdentifier quest) =>
        int.TryParse(quest.questStrID, out var id) && id is >= 0 and < KnownQuests ? $"content_job_name_{names[id % names.Length]}" : quest.questStrID;

    /// <summary>The one member of the old record that still matters.</summary>
    sealed class QuestSave
    {
        public QuestState questState = QuestState.NotReady;
    }
}
