/*
 * Checks when the pictures of remotely sent items are to be loaded, given as a level number. Send
 * first replaces the seasons with ones of known size, because the expected levels follow from the
 * number of levels in each episode. The items then arrive through items_config, and Pack lists the
 * pictures they need.
 */
using Kestova.Game.Board;
using Kestova.Game.Progress;

namespace Kestova.Game.Tests;

public sealed class ItemSpritesTests : ContentFixture
{
    [Fact]
    public void PicturesOfSentItemsAreFetchedAheadOfTheirEpisode()
    {
        ExpectFaults("Client image not found");
        // Two seasons with two episodes of three levels each, so 12 levels in all.
        Send([3, 3], [3, 3]);
        Assert.Equal([0, 0, 1, 1], Enumerable.Range(0, 4).Select(FieldGroup.GetSeasonByEpisode));
        // Episodes count from 1 here but from 0 in the line above, and the fifth doesn't exist,
        // hence -1.
        Assert.Equal([0, 1, 0, 1, -1], Enumerable.Range(1, 5).Select(FieldGroup.GetEpisodeIndexInSeason));

        Remote.Send(("items_config", """
            {
              "chains": [{ "chainName": "honey" }],
              "items": [
                { "itemCode": "ho1", "mainSpriteName": "season end", "startEpisode": 2, "fieldGroup": { "data": { "type": 2 } } },
                { "itemCode": "ho2", "mainSpriteName": "to come", "startEpisode": 9, "fieldGroup": { "data": { "type": 2 } } },
                { "itemCode": "ho3", "mainSpriteName": "side job", "fieldGroup": { "data": { "type": 3 } } },
                { "itemCode": "ho4", "mainSpriteName": "workshop", "fieldGroup": { "data": { "type": 4, "subtype": 5 } } },
                { "itemCode": "ho5" }
              ]
            }
            """));
        // The numbers fit a lead of ten levels: episode 2 opens with level 4, which gives -6, and
        // episode 9 lies past the end, where level 13 would follow, which gives 3.
        Assert.Equal(
            ["season end -6", "to come 3", "side job 7"],
            Pack.GetDynamicItemSprites(new HashSet<int>()).Select(static sprite => $"{sprite.mainSpriteName} {sprite.levelToLoadFrom}"));
        // With null the workshop picture is included, while an empty set leaves it out. The item
        // ho5 has no picture and is missing from both.
        Assert.Equal(4, Pack.GetDynamicItemSprites(null).Count);
    }

    /// <summary>Sends seasons with so many levels in each episode.</summary>
    void Send(params int[][] seasons)
    {
        // Runs on across episodes and seasons, so that ids and level numbers stay unique.
        var number = 0;
        Pack.FillSeasonsConfigFromRemote(new()
        {
            seasons = [.. seasons.Select((episodes, season) => new SeasonsConfigEntry
            {
                order = season + 1,
                title = $"season {season}",
                episodes =
                [
                    .. episodes.Select((levels, episode) => new EpisodeConfig
                    {
                        title = $"{season} {episode}",
                        levels = [.. Enumerable.Range(0, levels).Select(_ => Level(++number))],
                    }),
                ],
            })],
        });
    }

    static LevelConfig Level(int number) => new()
    {
        id = $"level {number}",
        levelNum = number,
        goals = [new() { id = $"1/{number}/1", targets = [new("vg1", 1)] }],
    };
}
