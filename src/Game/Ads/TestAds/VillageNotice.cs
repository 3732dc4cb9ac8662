using Kestova.Game.Content;

namespace Kestova.Ads;

/// <summary>Something that a villager has pinned to the notice board.</summary>
/// <param name="Villager">The name of their picture and of their texts.</param>
/// <param name="Subject">The picture of what it is about.</param>
public sealed record VillageNotice(string Villager, string Subject)
{
    static readonly VillageNotice[] all = [new("baker", "🥐"), new("dairymaid", "🐐"), new("fiddler", "🎻"), new("fisherwoman", "🐟")];

    public LocalizedText Title => MergeLocalization.Localized($"ui_test_ad_{Villager}_title");

    public LocalizedText Text => MergeLocalization.Localized($"ui_test_ad_{Villager}_text");

    /// <summary>The notices take turns.</summary>
    public static VillageNotice At(int turn) => all[turn % all.Length];
}
