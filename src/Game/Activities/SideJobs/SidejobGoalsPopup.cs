/*
 * Builds its whole frame in the constructor, from the variant's look and the goal passed in.
 * Whether the order is ready is read there, once for the button and once for the card, so this
 * code doesn't follow later changes on the board. Pressing the button runs the base screen's
 * Confirm.
 */
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Progress;
using Kestova.Game.Ui;

namespace Kestova.Game.Activities;

/// <summary>The in-progress screen of a side job: its order, its rewards, and the button that hands the order over once it is ready.</summary>
public sealed class SidejobGoalsPopup : ActivityScreen
{
    public SidejobGoalsPopup(Activity activity, SidejobVariantResources resources, Goal order, Action<ItemData> showInfo) : base(activity)
    {
        var look = resources.ToLook();
        var finish = new TwoStateAButton(MergeLocalization.Localized("ui_jobs_button_finish"), Surfaces.Go, ButtonRole.Continue, Confirm)
        {
            interactable = order.Ready,
        };
        // Shows the winners' rewards, drawn when the job was handed out, so they match what the
        // welcome screen promised.
        Frame = Column(
            look,
            HostRow.Build(look, new(Theme.Body, MergeLocalization.Localized(resources.longDescription))),
            BuildOrder(order, resources.fieldType, showInfo),
            PopupParts.Heading(MergeLocalization.Localized("ui_jobs_rewards")),
            QuestsRewardElement.Tray(SidejobRewards.GetWin(activity)),
            TimeLeft(),
            new Node("Finish", Layout.Size(460, 140)) { finish });
    }

    static Node BuildOrder(Goal order, SideJobsTypes kind, Action<ItemData> showInfo)
    {
        // These two kinds get a centred grid with a masked sunburst; the others align to (0, 1)
        // and have no rays.
        var hasRays = kind is SideJobsTypes.sidejobMiseEnPlace or SideJobsTypes.sidejobBetterBurger;
        var card = new Node("Order", Layout.Top(0, 10))
        {
            new Panel(order.Ready ? Surfaces.ReadyCard : Surfaces.Card),
            new Grid(4, new(146, 198)) { Spacing = 40, Padding = new(60, 34, 60, 26), Align = hasRays ? new(0.5f) : new(0, 1) },
            new Fit(width: false),
        };
        if (hasRays) card.Add(new Node("Rays", Layout.Fill(6, 6, 6, 16)) { new Mask(34), Sunburst.Build(Layout.Size(1000, 1000), 36) });
        foreach (var target in order.goalTarget)
        {
            // One element for each target of the goal, so an order with three targets adds three
            // to the grid.
            var element = new GoalsPopupGoalTargetElement(showInfo);
            card.Add(element.Build());
            element.SetData(target);
            element.SetFlashSalesIndicatorActive(false);
        }

        return card;
    }
}
