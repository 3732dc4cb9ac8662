/*
 * Draws the prize wheel and plays a spin to a slot that the caller has already chosen. Show must
 * come first, because it fills the slots and stores the packs that the end of a spin reads;
 * Upgrade calls it and adds a bounce. Spin is a coroutine: it winds up, lets Turn rotate the wheel
 * while Tick flicks the pointer, and ends in GiveReward. The lamps change their pattern along with
 * these steps.
 */
using Kestova.Game.Audio;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>The wheel itself. It turns a chosen slot under the pointer, which ticks at each peg.</summary>
public sealed class Roulette : Component
{
    public const float Size = 1000;
    const float SECTION_ANGLE = 45, WindUpSeconds = 0.2f, TurnSeconds = 4, WinSeconds = 1;

    /// <summary>The pointer meets a peg this many degrees after the middle of a slot.</summary>
    const float FirstPeg = 17.5f;

    const float SlotRadius = 284, SlotScale = 1.27f;

    readonly Picture face = new((Sprite?)null) { Touchable = false };
    readonly Picture rim = new((Sprite?)null) { Touchable = false };
    readonly Picture flash = new("wheel/light.svg") { Touchable = false, Alpha = 0 };
    readonly RouletteLamps lamps = new(462);
    readonly Particles confetti = new(Effects.Treasure);
    readonly Node roulette = new("Frame", Layout.Size(Size, Size));
    readonly Node wheel = new("Wheel", Layout.Size(Size, Size));
    readonly Node pointer = new("Pointer", Layout.Size(130, 170).Move(0, 478).WithPivot(0.5f, 0.68f));
    readonly Node prize = new("Prize", Layout.Size(0, 0)) { new Group { Opacity = 0, BlocksInput = false } };
    readonly Node[] slots = new Node[LuckyWheelRewardsDistribution.Slots];
    IReadOnlyList<ItemPack> packs = [];

    public Roulette()
    {
        wheel.Add(face);
        for (var i = 0; i < slots.Length; i++)
        {
            slots[i] = new("Slot", Layout.Size(0, 0).Move(0, SlotRadius)) { new Group { BlocksInput = false } };
            var spoke = new Node("Spoke", Layout.Size(0, 0)) { slots[i] };
            // Slot i sits i sections round in the negative direction, so a wheel rotation of i *
            // 45 brings it to the top: slot 2 stands at -90, and 90 cancels that.
            spoke.Rotation = -i * SECTION_ANGLE;
            wheel.Add(spoke);
        }
    }

    /// <summary>Under the pointer, where won currencies set out.</summary>
    public Node rewardStartPosition { get; } = new("Winner", Layout.Size(0, 0).Move(0, SlotRadius));

    /// <summary>The slot that stands highest on the screen.</summary>
    public int SlotUnderPointer => slots.Index().MaxBy(static slot => slot.Item.WorldPosition.Y).Index;

    /// <summary>Shows the wheel's slots in the look of its milestone.</summary>
    public void Show(LuckyWheelSaveData data)
    {
        var look = LuckyWheelLook.Of(data.currentMilestone);
        (face.Sprite, rim.Sprite, lamps.Lit) = (Stage.Pictures[look.Face], Stage.Pictures[look.Rim], look.Lamp);
        packs = [.. data.rewards.Select(static slot => slot.itemPack)];
        for (var i = 0; i < slots.Length; i++)
        {
            // Reads a pack for each slot, so the data must hold at least as many rewards as there
            // are slots.
            CommonRewardConverter.FillRewardElements(slots[i], [packs[i]]);
            slots[i].Scale = new(SlotScale);
        }
    }

    /// <summary>The same with a bounce, after which the new rewards pop in one by one.</summary>
    public void Upgrade(LuckyWheelSaveData data)
    {
        Show(data);
        SoundController.PlaySound(Tracks.RewardDoubled);
        lamps.ShowReady();
        roulette.PunchScale(new(0.08f), 0.6f, vibrato: 5);
        for (var i = 0; i < slots.Length; i++)
        {
            // Show has just set the full scale, so the slots are shrunk to nothing again; slot 3
            // then waits 0.24 s before it grows.
            slots[i].Scale = default;
            slots[i].ScaleTo(SlotScale, 0.35f).Ease(Ease.OutBack).Delay(0.08f * i);
        }
    }

    /// <summary>Winds up, turns two to five times and celebrates the slot.</summary>
    public IEnumerator<Wait> Spin(int rewardIdx)
    {
        SoundController.PlaySound(Tracks.Confirm);
        lamps.ShowSpinning();
        // Read before the wind-up moves the wheel. Only whole turns are added, so the jump to this
        // angle can't be seen: from 90 with three turns it is 1170, and slot 1 at 45 lies 1125
        // degrees below.
        var start = wheel.Rotation + 360 * Stage.RandomSource.Range(2, 6);
        var windUp = wheel.RotateBy(10, WindUpSeconds).Ease(Ease.OutSine).Loop(2, backAndForth: true);
        yield return Wait.RealSeconds(WindUpSeconds);

        SoundController.PlaySound(Tracks.PopupOpen);
        yield return Wait.Until(() => !windUp.IsActive);

        var turn = Turn(start, rewardIdx * SECTION_ANGLE);
        yield return Wait.Until(() => !turn.IsActive);

        GiveReward(rewardIdx);
        yield return Wait.RealSeconds(WinSeconds);
    }

    protected override void Created()
    {
        pointer.Add(new Picture("wheel pointer") { Touchable = false });
        // Only the wheel turns. The rim, lamps and pointer are its siblings, so they keep their
        // place yet share the bounce of their parent.
        roulette.Add(wheel);
        roulette.Add(new Node("Light", Layout.Fill()) { flash });
        roulette.Add(new Node("Rim", Layout.Fill()) { rim });
        roulette.Add(new Node("Ornament", Layout.Size(120, 120).Move(0, 4)) { new Picture(LuckyWheelLook.Ornament) { Touchable = false } });
        roulette.Add(new Node("Lamps", Layout.Fill()) { lamps });
        roulette.Add(pointer);
        Node.Add(Sunburst.Build(Layout.Size(1.6f * Size, 1.6f * Size), seconds: 72, alpha: 0.3f));
        Node.Add(new Node("Stand", Layout.Size(860, 620).Move(0, -304)) { new Picture("wheel stand") { Touchable = false } });
        Node.Add(new Node("Confetti", Layout.Size(500, 0).Move(0, 400)) { confetti });
        Node.Add(roulette);
        Node.Add(rewardStartPosition);
        Node.Add(prize);
    }

    Tween Turn(float from, float to)
    {
        // Pegs are counted in degrees from the start of the turn, which fits because GiveReward
        // leaves the wheel with the middle of a slot at the top.
        var (turned, nextPeg) = (0f, FirstPeg);
        return Motions.Steps(TurnSeconds, progress =>
        {
            var before = turned;
            turned = (from - to) * progress;
            wheel.Rotation = from - turned;
            if (turned <= nextPeg) return;

            while (nextPeg < turned) nextPeg += SECTION_ANGLE;
            // Ticks once, however many pegs the frame passed. The wheel is now beyond a peg that
            // it hadn't passed before, so the divisor is positive. With 9 degrees in a frame of
            // 0.02 s, a slot takes 45 / 9 * 0.02 = 0.1 s.
            Tick(SECTION_ANGLE / (turned - before) * Stage.Clock.Delta);
        }).Ease(Ease.OutCubic).Of(wheel);
    }

    /// <param name="slotSeconds">How long a slot takes to pass at this speed.</param>
    void Tick(float slotSeconds)
    {
        // On a fast wheel the next peg can come before the last flick has ended, so that one is
        // cut off.
        Stage.Tweens.StopAll(pointer);
        pointer.Rotation = 0;
        // A slot time of 1 s gives 0.5 s out but only 0.2 s back, so the pointer snaps home even
        // on a slow wheel.
        new Sequence(pointer)
            .Append(pointer.RotateTo(40, slotSeconds / 2).Ease(Ease.OutBack))
            .Append(pointer.RotateTo(0, Math.Min(slotSeconds / 2, 0.2f)).Ease(Ease.OutCirc));
        SoundController.PlaySound(Tracks.Tick);
        Haptic.Play(Haptic.HapticType.ImpactMedium);
    }

    void GiveReward(int rewardIdx)
    {
        wheel.Rotation = rewardIdx * SECTION_ANGLE;
        Haptic.Play(Haptic.HapticType.Success);
        SoundController.PlaySound(Tracks.LevelUp);
        lamps.ShowWin();
        confetti.Clear();
        confetti.Play();
        // Takes 1.6 s in all, so the light is still fading when Spin, which waits just WinSeconds,
        // has ended.
        new Sequence(flash).Append(flash.FadeTo(1, 0.2f)).Wait(WinSeconds).Append(flash.FadeTo(0, 0.4f));
        roulette.ScaleTo(1.05f, 0.3f).Ease(Ease.OutExpo).Loop(2, backAndForth: true).Delay(0.1f);
        if (!packs[rewardIdx].IsItCurrency()) FlyUp(packs[rewardIdx]);
    }

    /// <summary>Currencies fly to their counters instead.</summary>
    void FlyUp(ItemPack pack)
    {
        var group = prize.Get<Group>()!;
        CommonRewardConverter.FillRewardElements(prize, [pack]);
        (prize.Y, prize.Scale, group.Opacity) = (SlotRadius, new(SlotScale), 1);
        prize.MoveYTo(SlotRadius + 200, 0.5f);
        prize.ScaleTo(2 * SlotScale, 0.5f).Ease(Ease.OutBack);
        // The prize has faded out after 0.95 s, just within the second that Spin waits.
        group.FadeTo(0, 0.25f).Delay(0.7f);
    }
}
