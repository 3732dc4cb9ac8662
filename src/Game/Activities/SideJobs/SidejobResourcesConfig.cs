using Kestova.Game.Board;

namespace Kestova.Game.Activities;

/// <summary>The host, the sign, the colour and the texts of each kind of side job.</summary>
public sealed class SidejobResourcesConfig
{
    public List<SidejobVariantResources> variantResources = [];

    /// <summary>The keys of the greetings, of which the welcome screen draws one.</summary>
    public List<string> welcomeBubbleText = [];

    public SidejobVariantResources? TryGetVariant(FieldGroup field) => variantResources.Find(entry => (int)entry.fieldType == field.Subtype);

    public string GetWelcomeBubbleText() => welcomeBubbleText[Stage.Current.RandomSource.Range(0, welcomeBubbleText.Count)];
}

public sealed class SidejobVariantResources
{
    public SideJobsTypes fieldType;
    public string mainPortrait = "", sadPortrait = "", badge = "";

    /// <summary>Null to use the badge above the board too.</summary>
    public string? widgetBadge;

    /// <summary>The colours of the ribbon: top, bottom and lower edge.</summary>
    public string[] ribbonPopup = [];
    public string nameTitle = "", tabDescription = "", longDescription = "";

    public ActivityLook ToLook() => new(nameTitle, tabDescription, mainPortrait, badge)
    {
        Widget = widgetBadge ?? badge,
        Ribbon = ActivityLook.RibbonOf(ribbonPopup),
    };
}
