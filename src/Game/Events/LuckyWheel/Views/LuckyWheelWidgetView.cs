/*
 * Turns the wheel event's save data and token count into the caption, progress and prize of a
 * plate above the board whenever its owner calls UpdateProgress, and opens the popup on a click.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Events;

/// <summary>The wheel above the board: the tokens to spend, a reward to claim, or else the way to the next one.</summary>
public sealed class LuckyWheelWidgetView : WidgetViewBase
{
    readonly WidgetPlate plate = new(LuckyWheelLook.Icon);
    readonly Action openPopup;

    public LuckyWheelWidgetView(Action openPopup) : base(WidgetPlate.Width)
    {
        this.openPopup = openPopup;
        Node.Add(plate);
    }

    public override WidgetType widgetType => WidgetType.luckyWheel;

    public string Time { set => plate.Time = value; }

    public void UpdateProgress(LuckyWheelSaveData data, int tokens)
    {
        var wasReady = plate.IsReady;
        plate.IsReady = tokens > 0 || data.Claimable.Count > 0 || data is { NextMilestone: null, firstShowAfterDistribution: true };
        var next = plate.IsReady ? null : data.NextMilestone;
        // A ready plate has no next milestone here, so the division yields null instead of a
        // fraction; otherwise 3 spins of 12 give 0.25.
        plate.Progress = (float)data.usedSpins / next?.spins;
        plate.Caption.LocalizedText = (tokens, next) switch
        {
            ( > 0, _) => $"{tokens} <sprite name=\"{LuckyWheelLook.Token}\">",
            (_, not null) => $"{data.usedSpins}/{next.spins}",
            _ => data.Claimable.Count > 0 ? "<sprite name=\"🎁\">" : "<sprite name=\"🏆\">",
        };
        plate.ShowPrize(next?.reward, $"x{next?.reward.x}");
        // Asks for focus only when the plate turns ready, so further updates in that state don't
        // ask again.
        if (plate.IsReady && !wasReady) RequestFocus();
    }

    protected override void OnClick() => openPopup();
}
