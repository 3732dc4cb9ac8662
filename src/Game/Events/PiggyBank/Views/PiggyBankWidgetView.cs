/*
 * Turns each PiggyBankFill into the plate's icon, progress and caption, and passes clicks to the
 * action given at construction.
 */
using Kestova.Game.Board;
using Kestova.Game.Content;

namespace Kestova.Game.Events;

/// <summary>The piggy bank above the board, with its way to the next mark.</summary>
public sealed class PiggyBankWidgetView : WidgetViewBase
{
    readonly WidgetPlate plate = new(PiggyBankFill.Empty);
    readonly Action openPiggyBankPopup;

    public PiggyBankWidgetView(Action openPiggyBankPopup) : base(WidgetPlate.Width)
    {
        this.openPiggyBankPopup = openPiggyBankPopup;
        Node.Add(plate);
    }

    public override WidgetType widgetType => WidgetType.piggyBank;

    public string Time { set => plate.Time = value; }

    public void UpdateProgress(PiggyBankFill fill)
    {
        // Must come before IsReady is overwritten: it compares the new fill with the last state,
        // so focus is requested on the turn to full and not at each later update.
        if (fill.IsFull && !plate.IsReady) RequestFocus();
        (plate.IsReady, plate.Icon.Sprite) = (fill.IsFull, fill.Pig);
        // Null when full; otherwise 30 of 120 gives 0.25.
        plate.Progress = fill.IsFull ? null : (float)fill.Gold / fill.Target;
        plate.Caption.LocalizedText = fill.IsFull
            ? MergeLocalization.Localized("ui_piggy_widget_full_button", fill.Capacity, fill.IconTag)
            : $"{fill.Gold}/{fill.Target}";
    }

    protected override void OnClick() => openPiggyBankPopup();
}
