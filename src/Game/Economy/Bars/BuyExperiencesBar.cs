/*
 * Builds a star with a glow, a red dot and, if there is a callback, a button. Created hands
 * UpdateState to the experience system, whose updates then set the level, the progress, the dot
 * and the glow together; Destroyed unsubscribes it.
 */
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Shows the player's level, and shines under a red dot when the next one is reached.</summary>
/// <param name="showPlayerLevelPopup">Opens the player level popup.</param>
public sealed class BuyExperiencesBar(Action? showPlayerLevelPopup) : Component
{
    readonly LevelStar star = new();
    readonly Picture starGlow = new("particles/glow.svg") { Tint = Color.Clear, Touchable = false };
    readonly Node dot = RedDot.Build(Layout.At(1, 1, 46, 46).Move(8, 6));
    Tween? glowing;

    /// <summary>The target for flying icons.</summary>
    public Node Target => star.Node;

    static ExperienceSystem Experience => CurrencyManager.instance.expSystem;

    protected override void Created()
    {
        Node.Add(new Node("Glow", Layout.Size(320, 320)) { starGlow });
        Node.Add(new Node("Star", Layout.Fill()) { star });
        Node.Add(dot);
        if (showPlayerLevelPopup is not null) Node.Add(new Button(OnBuyButtonPressed));
        Experience.Init(UpdateState, UpdateState);
    }

    protected override void Destroyed()
    {
        if (CurrencyManager.exists) Experience.onExpUpdated -= UpdateState;
    }

    void OnBuyButtonPressed()
    {
        // Sent on each press outside a tutorial, even at the last level, where no popup opens.
        if (!FTUEManager.hasActiveFtue) EventUiFirstUsedOutsideFtue.Send(EventUiFirstUsedOutsideFtue.UiId.reputation_button);
        if (Experience.isLastLevel) Log.Warning("Can't open player level popup for last level");
        else showPlayerLevelPopup?.Invoke();
    }

    void UpdateState(int level, int curExp, int nextExp, bool immediately)
    {
        star.Level = level;
        // A fill still running from an earlier update would otherwise compete with the new value.
        Stage.Tweens.StopAll(star.Progress);
        if (immediately)
        {
            star.Progress.Value = Experience.CurrentProgress;
        }
        else
        {
            // The cast avoids integer division, so 30 of 120 fills a quarter; without a positive
            // nextExp the bar is full.
            star.Progress.FillTo(nextExp > 0 ? curExp / (float)nextExp : 1, 0.3f).Ease(Ease.InOutCirc);
            star.Node.Pulse();
        }

        dot.Active = Experience.levelUpReady;
        Glow(dot.Active);
    }

    void Glow(bool isReady)
    {
        // The pattern binds tighter than ==, so this compares the wanted state with whether a glow
        // is running, and repeated updates don't restart the loop.
        if (isReady == glowing is { IsActive: true }) return;
        glowing?.Stop();
        // A loop can be stopped at any brightness, so the glow is cleared before it stays off or
        // fades in anew.
        starGlow.Tint = Color.Clear;
        glowing = isReady ? starGlow.FadeTo(1, 1).Ease(Ease.OutCirc).Loop(backAndForth: true) : null;
    }
}
