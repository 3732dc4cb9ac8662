namespace Kestova.Game.Board;

/// <summary>A chest whose contents fit the episode in which it was made.</summary>
public sealed class ItemStimulusChest : ItemFiniteContainer
{
    /// <summary>The field of the season in which it was made.</summary>
    public FieldGroup runtimeFieldGroup { get; set; }

    public static FieldGroup ConvertEpisodeToFieldType(int episode) => FieldGroup.CreateSeasons(FieldGroup.GetSeasonByEpisode(episode));

    /// <param name="stimulusItems">The contents for each episode; the last ones also hold for all later episodes.</param>
    public void SetStimulusChestDrop(List<ItemReferenceList> stimulusItems, int episode)
    {
        itemData.stimulusItems = stimulusItems;
        SetContents(itemData.GetStimulusItems(episode));
    }
}
