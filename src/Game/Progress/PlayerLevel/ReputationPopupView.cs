/*
 * Builds the player level popup and lets its owner fill it anew for each showing.
 * ReputationPopupInit shows the view first, then sets the level, the progress, the rewards and
 * finally the readiness. The nodes that SetRewardItems puts into rewardsContent are also what
 * FlyRewards reads when the button is clicked. SetLevelUpReady starts an endless glow, which
 * Hidden ends so that a later showing starts without it.
 */
using System.Globalization;
using Kestova.Game.Audio;
using Kestova.Game.Board;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Tutorials;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>The player level popup: the progress to the next level and its rewards.</summary>
public sealed class ReputationPopupView : FramedPopup
{
    const float Reward = 150;

    readonly Label levelLabel = new(Theme.OnColor(120, Surfaces.Paid)) { Touchable = false };
    readonly ProgressBar progress = new();
    readonly Node rewardsContent = new("Rewards", Layout.Top(Reward, 20).Move(0, -590)) { new Row { Spacing = 22 } };
    readonly Picture glow = new("particles/glow.svg") { Tint = Color.Clear, Touchable = false };
    readonly ButtonFace levelUpFace = new(MergeLocalization.Localized("ui_chest_button_claim"), Surfaces.Go);
    readonly Button levelUpBtn = new() { Role = ButtonRole.Continue };
    readonly Node plate;

    public ReputationPopupView()
    {
        var content = new Node("Content")
        {
            new Node("Glow", Layout.At(0.5f, 1, 760, 760).Move(0, 200)) { glow },
            new Node("Star", Layout.At(0.5f, 1, 380, 380).Move(0, 6))
            {
                new Picture("⭐") { Touchable = false },
                new Node("Level", Layout.Fill(60, 90, 60, 70)) { levelLabel },
            },
            new Node("Progress", Layout.Top(84, 110).Move(0, -430)) { progress },
            rewardsContent,
            new Node("Level up", Layout.At(0.5f, 0, 440, 160).Move(0, 10)) { levelUpFace, levelUpBtn },
        };
        Frame = PopupFrame.Build(MergeLocalization.Localized("chain_xp"), new(900, 0), () => TryHide(), content);
        // Building the frame gives the content its parent, so this must come after it.
        // SetLevelUpReady resizes that parent.
        plate = content.Parent!;
    }

    public static Node Build() => new("Player level", Layout.Fill()) { new ReputationPopupView() };

    public Node GetFtuePointer() => levelUpBtn.Node;

    public void SetLevel(int level) => levelLabel.Text = level.ToString(CultureInfo.InvariantCulture);

    public void SetProgress(float fillAmount, int expCurrent, int expTarget)
    {
        // The fill isn't worked out from the two numbers, so the caller must keep all three in
        // step.
        progress.Value = fillAmount;
        progress.Text = string.Create(CultureInfo.InvariantCulture, $"{expCurrent}/{expTarget}");
    }

    public void SetRewardItems(IEnumerable<ItemData> items)
    {
        rewardsContent.Clear();
        foreach (var item in items)
        {
            var picture = new Picture((Sprite?)null) { Touchable = false };
            // The sprite comes through a callback, so the picture starts empty and fills when the
            // sprite is there.
            item.GetSprite(sprite => picture.Sprite = sprite);
            rewardsContent.Add(new Node("Reward", Layout.Size(Reward, Reward))
            {
                new Panel(Surfaces.LightCell),
                new Node("Item", Layout.Fill(14)) { picture },
            });
        }
    }

    /// <param name="levelUp">The button's action. The button is only shown when the level is reached.</param>
    public void SetLevelUpReady(bool ready, Action levelUp)
    {
        // The button is 160 high and sits 10 above the bottom, which is the 170 between 940 and
        // 1110.
        plate.Height = ready ? 1110 : 940;
        levelUpBtn.Node.Active = ready;
        if (!ready) return;
        levelUpBtn.OnClick = () =>
        {
            // Without this check, another click during an animation would call levelUp again.
            if (AnimationInProgress) return;
            FTUEPlayerLevelup.End();
            // The rewards take off before TryHide, while their nodes are still in the open popup.
            FlyRewards();
            levelUp();
            SoundController.PlaySound(Tracks.Confirm);
            TryHide();
        };
        glow.TintTo("#FFC21F", 1).Ease(Ease.OutCirc).Delay(0.5f).Loop(backAndForth: true);
        SoundController.PlaySound(Tracks.LevelUp);
    }

    protected override void Hidden()
    {
        // The loop has no end of its own and would go on changing the tint after the reset below.
        Stage.Tweens.StopAll(glow);
        glow.Tint = Color.Clear;
    }

    void FlyRewards()
    {
        if (RewardsBox.FlyToBox is not { } box) return;
        foreach (var reward in rewardsContent.Children) FlyingItem.CreateAndFlyCanvas(reward, box, reward.GetBelow<Picture>()?.Sprite, 0.1f, 1, null);
    }
}
