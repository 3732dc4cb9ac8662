using Kestova.Game.Board;

namespace Kestova.Game.Config;

public sealed partial class ResourcesPack
{
    /// <summary>Side jobs and workshops open at about this level.</summary>
    const int ActivityArtLevel = 7;

    /// <summary>The sprites of remote items, which have to be downloaded.</summary>
    /// <param name="scheduledWorkshopSubtypes">The workshops that are to open; the items of all others can wait.</param>
    public List<RemoteDynamicSprite> GetDynamicItemSprites(IReadOnlySet<int>? scheduledWorkshopSubtypes)
    {
        List<RemoteDynamicSprite> sprites = [];
        if (!itemConfig.IsLoaded) return sprites;
        foreach (var item in itemConfig.items)
        {
            var isFarOff = item.fieldGroup.Type is FieldGroup.FIELD_TYPE_WORKSHOPS && scheduledWorkshopSubtypes?.Contains(item.fieldGroup.Subtype) is false;
            if (item.mainSpriteName.Length == 0 || isFarOff) continue;
            var level = item.fieldGroup.Type is FieldGroup.FIELD_TYPE_SEASONS ? LevelBefore(item.startEpisode) : ActivityArtLevel;
            sprites.Add(new(item.mainSpriteName, item.chargedSpriteName, level));
        }

        return sprites;
    }

    /// <summary>
    /// The level from which an episode's sprites are needed: a few levels before it, or near the content's end if it is unreleased.
    /// Episodes count from 1.
    /// </summary>
    int LevelBefore(int episode)
    {
        var seasons = seasonsConfig.config.seasonsList;
        var index = FieldGroup.GetEpisodeIndexInSeason(episode);
        if (index >= 0 && seasons[FieldGroup.GetSeasonByEpisode(episode - 1)].EpisodeList[index].levels is [var first, _, ..])
            return first.levelNum - LevelsAhead;
        if (seasons is not [.., { EpisodeList: { Count: > 0 } late }, _]) return 0;
        return late[Math.Max(0, late.Count - 2)].levels is [.., var last] ? last.levelNum : 0;
    }
}
