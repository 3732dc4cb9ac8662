using Kestova.Game.Activities;
using Kestova.Game.Config;
using Kestova.Game.Values;

namespace Kestova.Game.Workshops;

/// <summary>
/// The workshops that the game knows. The static look-ups keep to the configuration of the start, so that a workshop doesn't change
/// while it is played; those that end in <c>FromConfig</c> ask this object.
/// </summary>
public sealed class WorkshopConfig
{
    public const string CONFIG_KEY = "workshop_config";

    static WorkshopConfig current = new();

    public List<WorkshopType> workshopTypes = [];
    public List<WorkshopData> variants = [];

    /// <summary>The remote value as it is now; empty when there is none.</summary>
    public static WorkshopConfig Read()
    {
        var config = FlexValues.GetObject<WorkshopConfig>(CONFIG_KEY) ?? new();
        foreach (var variant in config.variants) variant.field = variant.writtenField.ToFieldData(config.workshopTypes);
        return config;
    }

    public static void Load() => Read().Init();

    public static WorkshopData? FindVariant(string variantId) => current.FindVariantFromConfig(variantId);

    /// <summary>Empty, and logged, when there is no such workshop.</summary>
    public static string GetTitleByIdx(int idx)
    {
        var title = current.GetTitleByIdxFromConfig(idx);
        if (title.Length == 0) DebugEx.LogException(LogModule.Activity, new InfoException($"Workshop type not found for idx: {idx}"));
        return title;
    }

    public static bool TryGetIdxByTitle(string subtype, out int idx)
    {
        var type = current.workshopTypes.Find(type => type.title == subtype);
        idx = type?.subtype ?? -1;
        return type is not null;
    }

    /// <summary>Whether bubbles that burst there leave something behind.</summary>
    public static bool HasBubblesReward(int idx) => FirstVariantOf(idx) is { hasBubbleReward: true };

    /// <summary>Whether a container that is new to the player is introduced there.</summary>
    public static bool HasNewContainerPopup(int idx) => FirstVariantOf(idx) is { showNewContainerPopup: true };

    public static List<string> CollectVariantSpriteNames(IEnumerable<WorkshopData> variants) =>
        [.. variants.SelectMany(static variant => variant.SpriteNames)];

    public static void ResetAll() => current = new();

    /// <summary>Makes this the configuration of the running game.</summary>
    public void Init()
    {
        current = this;
        foreach (var variant in variants)
        {
            ResourcesPack.instance.FillExtraItemsToCreate(variant.field);
            if (!variant.HasAllScores) Log.Error(new InfoException($"Wrong score values for workshop activity! {variant.variantID}"));
        }
    }

    public WorkshopData? FindVariantFromConfig(string? variantId) => variants.Find(variant => variant.variantID == variantId);

    public string GetTitleByIdxFromConfig(int idx) => workshopTypes.Find(type => type.subtype == idx)?.title ?? "";

    static WorkshopData? FirstVariantOf(int idx) => current.variants.Find(variant => variant.field.fieldGroup.Subtype == idx);
}

/// <summary>Gives the index of a workshop's board a name.</summary>
public sealed class WorkshopType
{
    public string title = "";
    public int subtype = -1;
}

public static class WorkshopActivity
{
    extension(Activity activity)
    {
        /// <summary>The variant of an appearance that is a workshop.</summary>
        public WorkshopData wsData => WorkshopConfig.FindVariant(activity.Variant)
            ?? throw new InvalidOperationException($"Variant: {activity.Variant} not found in WorkshopConfig.");
    }
}
