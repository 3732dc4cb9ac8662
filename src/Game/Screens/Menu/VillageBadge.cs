/*
 * Joins its column when IsShown turns true and leaves it when that turns false. In between, the
 * column may call SetVisible. That touches only the node, so a badge hidden for lack of room still
 * counts as shown.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Screens;

/// <summary>A plain <see cref="Badge"/> with a button, which takes a place in a column of the village while it is shown.</summary>
public sealed class VillageBadge : IBadge
{
    readonly IBadgeVisibilityControl column;
    readonly BadgesType type;
    readonly Node node;

    public VillageBadge(IBadgeVisibilityControl column, BadgesType type, string picture, Action click)
    {
        (this.column, this.type) = (column, type);
        Look = new(picture) { HasNews = false };
        node = new(type.ToString(), Badge.Size) { Look, new Button(click) };
    }

    public Badge Look { get; }

    public BadgesSide Side { get; init; }

    public bool IsShown
    {
        get;
        set
        {
            if (field == value) return;
            // Activation comes first, because a full column answers SetupBadgeOrder with
            // SetVisible(false), which a later activation would undo.
            node.Active = field = value;
            if (value) column.SetupBadgeOrder(this, Side);
            else column.HideBadge(type, null);
        }
    }

    public void SetVisible(bool isVisible) => node.Active = isVisible;

    public BadgesType GetID() => type;

    public Node GetTransform() => node;

    public string GetAdditionalData() => "";
}
