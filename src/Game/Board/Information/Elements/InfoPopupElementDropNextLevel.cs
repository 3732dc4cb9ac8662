using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>A drop that is new or more likely at the container's next level. A tap shows which.</summary>
public sealed class InfoPopupElementDropNextLevel : InfoPopupElement
{
    readonly Picture highChanceMark = new("better") { Touchable = false };
    readonly InfoPopupTooltip tooltip = new();
    bool isNew;

    public void Show(Action<Action<Sprite?>> getSprite, bool isNew)
    {
        ShowPicture(getSprite);
        Mark(isNew);
    }

    /// <summary>Shows a picture that isn't a board item, without a caption.</summary>
    public void Show(Sprite? sprite)
    {
        ShowPicture(sprite);
        Mark(isNew: false);
        OpenInfo = null;
    }

    public void ShowTooltip() => tooltip.Show(isNew);

    protected override void Created()
    {
        base.Created();
        Plate.Add(new Node("Better", Layout.At(1, 1, 56, 56).Move(10, 10)) { highChanceMark });
        Plate.Add(new Node("Tooltip", InfoPopupTooltip.Layout) { tooltip });
    }

    void Mark(bool isNew)
    {
        this.isNew = isNew;
        highChanceMark.On = !isNew;
        Caption.LocalizedText = isNew ? MergeLocalization.Localized("ui_info_popup_new") : "";
        Caption.Style = Theme.SmallGood;
        OpenInfo = ShowTooltip;
        infoButtonRT.Active = false;
    }
}
