/*
 * Plays the opening of a chest and leaves the rewards to the subclass. StartChestFallAnimation
 * resets the stage and runs a timeline; its end, or a touch that SkipAtTouch notices, leads to
 * Burst, which swaps in the opened picture and calls OnChestOpened. The subclass later calls Leave
 * to clear the screen. The timeline and the skip routine each stop the other, so that one chest
 * bursts once. The nodes are reused for every chest, so each start must undo what the last Leave
 * did.
 */
using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The chest animation: it falls, shakes and opens. A tap skips ahead.</summary>
public abstract class ChestClaimPopupBase : UIPopup
{
    /// <summary>
    /// Height is where the fall starts and Sinking how far the chest dips below its resting place
    /// at 0. Above High a skipped chest counts as still in the air. Skippable is the time in
    /// seconds from which a touch is heeded.
    /// </summary>
    const float Height = 1600, Sinking = 40, High = 30, Skippable = 0.7f;

    readonly Panel background = new(Surfaces.Card);
    readonly Group fading = new() { Opacity = 0 };
    readonly Picture picture = new((Sprite?)null) { Touchable = false };
    readonly Particles sparks = new(Effects.Treasure);
    readonly Particles glitter = new(Effects.Glitter);
    /// <summary>
    /// The picture has a node of its own inside the chest's, so that it can shake while the chest
    /// changes its scale.
    /// </summary>
    readonly Node chestImage;
    readonly Node chest;
    readonly Node light = new("Light", Layout.Size(0, 0))
    {
        Sunburst.Build(Layout.Size(1520, 1520), 24, alpha: 0.45f),
        new Node("Glow", Layout.Size(1300, 1300)) { new Picture("particles/glow.svg") { Tint = "#FFD84A", Touchable = false } },
    };
    readonly Node skipLabel = new("Skip", Layout.Bottom(80, 60).Move(0, 190))
    {
        new Label(Theme.Caption with { Size = Theme.Heading.Size }, MergeLocalization.Localized("ui_new_container_tap_hint"))
        {
            Touchable = false,
        },
    };
    Sprite? opened;
    Sequence? fall;
    Routine? skip;

    protected ChestClaimPopupBase()
    {
        chestImage = new("Picture", Layout.Fill()) { picture };
        chest = new("Chest", new(new(0.5f, 0), new(0.5f, 1), new(0.5f, 0), default, new(620, 0)))
        {
            new Node("Shadow", Layout.Bottom(120, 40).Move(0, -34))
            {
                new Picture("shadow") { FitMode = FitMode.Stretch, Touchable = false },
            },
            chestImage,
        };
        Display = new("Opening", Layout.Fill())
        {
            fading,
            new Node("Background", Layout.Fill()) { background },
            new Node("Floor", new(new(0, 0.2f), new(1, 0.46f), new(0.5f), default, default))
            {
                new Node("Middle", Layout.At(0.5f, 0.6f, 0, 0)) { light },
                chest,
                new Node("Mouth", Layout.At(0.5f, 0.55f, 240, 40)) { sparks },
                new Node("Glitter", Layout.At(0.5f, 0.8f, 640, 420)) { glitter },
            },
            LootContainer,
            skipLabel,
        };
        Display.Active = false;
    }

    protected Node Display { get; }

    /// <summary>The area for the rewards, between the currency bar and the chest.</summary>
    protected Node LootContainer { get; } = new("Rewards", new(new(0, 0.47f), Vector2.One, new(0.5f), new(0, -105), new(-70, -210)));

    /// <summary>The world position at which rewards leave the chest.</summary>
    protected Vector2 Mouth => sparks.Node.WorldCenter;

    /// <summary>The back key can't interrupt the opening.</summary>
    public override bool HandleBack() => false;

    protected override void Created() => Node.Add(Display);

    /// <summary>Called when the lid has opened and the rewards can be shown.</summary>
    protected abstract void OnChestOpened();

    private protected void StartChestFallAnimation(ChestArt art)
    {
        (picture.Sprite, opened, background.Style) = (art.Closed, art.Opened, art.Background);
        Display.Active = true;
        // The light and the hint start invisible and grow later. The chest needs its full scale
        // back, because Leave shrinks it to nothing.
        light.Scale = skipLabel.Scale = default;
        chest.Scale = chestImage.Scale = Vector2.One;
        chest.Y = Height;
        fading.FadeTo(1, 0.25f);
        // The chest drops to -40 by 0.9 seconds, rises to 0 by 1.1 and has its shape back at 1.3.
        // From 2.3 it shrinks to 0.7 while the light grows, and the shaking starts at 2.5. Both
        // end at 3.6, when an untouched chest bursts.
        fall = new Sequence(chest)
            .Append(chest.MoveYTo(-Sinking, 0.9f).Ease(Ease.InExpo))
            .Insert(0, chest.ScaleTo(new Vector2(0.9f, 1.1f), 0.5f).Ease(Ease.InCirc))
            .CallAt(Skippable, () => skip = Run(SkipAtTouch()))
            .Insert(0.8f, chest.ScaleTo(new Vector2(1.1f, 0.9f), 0.1f).Ease(Ease.OutCirc))
            .Insert(0.9f, chest.MoveYTo(0, 0.2f).Ease(Ease.OutCirc))
            .Insert(1.1f, chest.ScaleTo(1, 0.2f).Ease(Ease.InCirc))
            .Insert(2.3f, chest.ScaleTo(0.7f, 1.3f).Ease(Ease.OutExpo))
            .Insert(2.3f, light.ScaleTo(0.5f, 1.3f).Ease(Ease.InQuad))
            .CallAt(2.4f, static () => SoundController.PlaySound(Tracks.ChestCharge))
            .Insert(2.5f, chestImage.ShakeScale(new(0.1f), 1.1f, 60));
        fall.OnDone(() => Run(Burst(isSkipped: false)));
    }

    /// <summary>Hides the empty chest and the rest of the popup.</summary>
    protected void Leave(Action hidden)
    {
        glitter.Stop();
        chest.ScaleTo(0, 0.3f).Ease(Ease.InBack);
        light.ScaleTo(0, 0.3f).Ease(Ease.InBack);
        fading.FadeTo(0, 0.25f).Delay(0.2f).OnDone(() =>
        {
            // This must come before the callback, which can open the next waiting chest and so
            // activate the display again; the other way round, that chest would be hidden.
            Display.Active = false;
            hidden();
        });
    }

    IEnumerator<Wait> SkipAtTouch()
    {
        skipLabel.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
        yield return Wait.Until(static () => Stage.Pointer.IsDown);
        // A timeline left running would move the chest against the burst and start a second one at
        // its end.
        fall!.Stop();
        yield return Wait.For(Burst(isSkipped: true));
    }

    IEnumerator<Wait> Burst(bool isSkipped)
    {
        if (isSkipped)
        {
            // A chest caught in the air, say at 800, shrinks to nothing, so that its jump to the
            // floor isn't seen. One at 30 or lower only shrinks to 0.7, the size from which an
            // untouched chest bursts.
            chest.ScaleTo(chest.Y > High ? 0 : 0.7f, 0.1f).Ease(Ease.InCirc);
            yield return Wait.Seconds(0.1f);
            chest.Y = 0;
        }
        else
        {
            // The routine is still waiting for a touch, and a later one would open the chest
            // again.
            skip?.Stop();
        }

        // After a quick touch the hint may still be growing, which would work against its
        // shrinking.
        Stage.Tweens.StopAll(skipLabel);
        skipLabel.ScaleTo(0, 0.2f).Ease(Ease.InBack);
        // A skip can break off the shaking halfway and leave the picture distorted.
        chestImage.Scale = Vector2.One;
        chest.ScaleTo(1, 0.5f).Ease(Ease.OutElastic);
        light.ScaleTo(1, 0.6f).Ease(Ease.OutBack);
        yield return Wait.Seconds(0.1f);
        picture.Sprite = opened;
        sparks.Play();
        glitter.Play();
        // This comes last, with the opened picture in place and the chest back on the floor,
        // because the subclass now lets the rewards fly out of its mouth.
        OnChestOpened();
    }
}
