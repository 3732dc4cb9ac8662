using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>A section of the popup's column. It fits its content and is hidden when empty.</summary>
public abstract class InfoPopupSectionBase : Component
{
    private protected const float Width = 1012;

    readonly Group input = new();

    public virtual void DisableSection() => Node.Active = false;

    public bool GetSectionState() => Node.Active;

    /// <summary>Enables or disables the section's buttons, for tutorials.</summary>
    public void SetInteractable(bool isInteractable) => input.Interactable = isInteractable;

    private protected virtual void EnableSection() => Node.Active = true;

    protected override void Created()
    {
        Node.Add(input);
        Node.Add(new Column { Spacing = 12 });
        Node.Add(new Fit(width: false));
    }

    private protected static LocalizedText Text(string key) => MergeLocalization.Localized(key);

    private protected static Label Header() => new(Theme.Number with { Color = Theme.FaintInk }) { Touchable = false };
}
