/*
 * Shows a workshop's host, title and experience as one card with a button. Show passes new
 * progress to the experience bar and then updates the call to action; UpdateCTA can also be called
 * alone when only the rewards have changed. The dot and the card's style always change together
 * there.
 */
using Kestova.Game.Activities;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Workshops;

/// <summary>Takes the place of the orders above a workshop's board: the host and the experience. A tap opens the levels.</summary>
public sealed class WorkshopOrdersBar : Component
{
    const float Left = 204;

    readonly WorkshopExpBar experience = new(Layout.Fill(Left, 66, 24, 24));
    readonly Panel card = new(Surfaces.Card);
    readonly Node dot = RedDot.Build(Layout.At(1, 1, 48, 48).Move(6, 6));

    public WorkshopOrdersBar(Activity activity, Action showGoals)
    {
        this.activity = activity;
        var look = activity.wsData.ToLook();
        // Not touchable, so that a tap on the title reaches the button beneath it.
        var title = new Label(Theme.Number, MergeLocalization.Localized(look.Title)) { Touchable = false };
        _ = new Node("Workshop bar", new(new(0, 0.5f), new(1, 0.5f), new(0.5f), default, new(0, OrderCard.Height)))
        {
            card,
            new Button(showGoals),
            look.BuildMedallion(Layout.At(0, 0.5f, 146, 146).Move(30, 8)),
            new Node("Title", Layout.Fill(Left + 110, 14, 150, 120)) { title },
            experience.Node,
            dot,
            this,
        };
    }

    public Activity activity { get; }

    public Node FlyTarget => experience.Medal;

    public void Show(WSExpRuntimeData progress, bool immediately)
    {
        experience.Show(progress, immediately);
        UpdateCTA();
    }

    public void UpdateCTA()
    {
        // Where rewards can't be taken early, the dot stays off even if some are waiting, as a tap
        // would lead to nothing to claim.
        dot.Active = WorkshopKind.AllowsEarlyClaim && WorkshopsManager.HasUnclaimedRewards(activity);
        card.Style = dot.Active ? Surfaces.ReadyCard : Surfaces.Card;
    }
}
