/*
 * Builds the node for one row from a rank, a participant and the rewards of that rank. It keeps no
 * link to the participant, so a changed score or place needs a new row, which
 * WorkshopLeaderboardInProgressPopup.Refresh builds.
 */
using Kestova.Game.Activities;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>One place of a leaderboard: who holds it, with how many points, and what it pays.</summary>
static class WorkshopLeaderboardInProgressParticipantElement
{
    public const float Height = 138;
    public const int MaxRewards = 3;

    static readonly string[] medals = ["🥇", "🥈", "🥉"];

    public static Node Build(int rank, WorkshopLeaderboardParticipantSaveData participant, List<ItemPack> rewards)
    {
        // Ranks start at 1, and the first three get a medal and a chest. The medal is looked up
        // with rank - 1, so there must be at least as many medals as ChestPlaces.
        var isTop = rank <= WorkshopLeaderboardChestAssetsConfig.ChestPlaces;
        var tray = new Node("Rewards", Layout.At(1, 0.5f, 300, Height).Move(-20, 2)) { new Row { Spacing = 4, Align = new(1, 0.5f) } };
        // A top place without rewards takes the other branch, which then has nothing to lay out.
        // MaxRewards limits only the loose items; a chest lists all its packs.
        if (isTop && rewards.Count > 0) tray.Add(BuildChest(rank, rewards));
        else QuestsRewardElement.Fill(tray, rewards.Take(MaxRewards), Layout.Size(96, 112));

        return new($"Place {rank}", Layout.Top(Height))
        {
            new ReadingOrder(),
            new Panel((participant.isPlayer ? Surfaces.ReadyCard : Surfaces.Card) with { Shadow = 0, Corner = 32 }),
            new Node("Place", Layout.At(0, 0.5f, 96, 96).Move(20, 4))
            {
                isTop ? new Picture(medals[rank - 1]) : (Component)new Label(Theme.Heading, $"{rank}"),
            },
            new Node("Name", Layout.Fill(136, 12, 320, 68)) { new Label(Theme.Number, participant.name) { IsPlain = true, Align = new(0, 0.5f) } },
            new Node("Sign", Layout.At(0, 0, 46, 46).Move(132, 22)) { new Picture("wx3") },
            new Node("Score", Layout.Fill(184, 68, 320, 20)) { new Label(Theme.Faint, $"{participant.score}") { Align = new(0, 0.5f) } },
            tray,
        };
    }

    /// <summary>A tap on it tells what is inside.</summary>
    static Node BuildChest(int rank, List<ItemPack> rewards)
    {
        var contents = new RandomChestConfig { title = "ui_jobs_rewards", content = [.. rewards.Select(LineOf)] };
        var chest = new RandomChestView();
        chest.Setup(contents, picture: WorkshopLeaderboardChestAssetsConfig.GetChestAssetsById($"{rank}"));
        return new("Chest", Layout.Size(132, 124)) { chest };
    }

    /// <summary>
    /// The only outcome carries the whole weight, so a view made for random chests shows a fixed
    /// amount.
    /// </summary>
    static RandomChestConfig.Line LineOf(ItemPack pack) => new() { item = pack, dropChance = [new() { amount = pack.x, weight = 1 }] };
}
