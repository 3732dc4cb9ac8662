/*
 * Shows a token picture with a "+amount" label, which rises and fades when the reward is claimed.
 * Initialize registers the view with EventTokenDistributionController, which supplies the sprite
 * and hides the view when the event ends. TryShow then decides whether it is visible,
 * ClaimAnimation plays the exit, and Destroyed ends the registration.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The tokens among an activity's rewards; hidden unless an event accepts tokens.</summary>
public sealed class EventTokenActivityRewardView : Component
{
    public const float ANIMATION_TIME = 0.3f;

    const float Rise = 50;

    readonly Picture tokenImage = new((Sprite?)null) { Touchable = false };
    readonly Label amountLabel = new(Theme.Caption) { Touchable = false };
    readonly Group canvasGroup = new();
    readonly Node display = new("Token", Layout.Fill()) { Active = false };

    public void Initialize(int amount)
    {
        // Unregistering first keeps a repeated Initialize from listing the view twice; for a view
        // not yet listed it does nothing.
        EventTokenDistributionController.UnregisterRewardView(this);
        EventTokenDistributionController.RegisterRewardView(this);
        amountLabel.Text = $"+{amount}";
    }

    public void SetSprite(Sprite? sprite) => tokenImage.Sprite = sprite;

    public void TryShow()
    {
        // A finished claim leaves the opacity at 0, so it is restored before the view can appear
        // again.
        canvasGroup.Opacity = 1;
        display.Active = EventTokenDistributionController.isEventAvailable;
    }

    /// <summary>Animates the tokens rising and fading, if they are visible, and then calls back.</summary>
    public void ClaimAnimation(Action callback)
    {
        if (!display.Active)
        {
            // With nothing to animate, the callback runs at once, before this method returns.
            callback();
            return;
        }

        Node.MoveBy(new(0, Rise), ANIMATION_TIME);
        canvasGroup.FadeTo(0, ANIMATION_TIME).OnDone(() =>
        {
            callback();
            Hide();
        });
    }

    public void Hide() => display.Active = false;

    protected override void Created()
    {
        display.Add(new Node("Picture", Layout.Fill(0, 0, 0, 24)) { tokenImage });
        display.Add(new Node("Amount", Layout.Bottom(50)) { amountLabel });
        Node.Add(canvasGroup);
        Node.Add(display);
    }

    protected override void Destroyed() => EventTokenDistributionController.UnregisterRewardView(this);
}
