using System.Numerics;
using Kestova.Game.Audio;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>A plate with a prize or a fish bone under its cover.</summary>
public sealed class TowerOfFortuneDish
{
    const float Lift = 300;

    static readonly Layout capLayout = Layout.Size(380, 285).Move(0, 45).WithPivot(0.5f, 0);
    static readonly Layout prizeLayout = Layout.Size(180, 200).Move(0, 0);

    readonly Picture cap = new(TowerLook.Cover) { Touchable = false };
    readonly Node fishbone = TowerLook.Art(TowerLook.FishBone, Layout.Size(300, 150).Move(0, -45));
    readonly Node rays = Sunburst.Build(Layout.Size(560, 560).Move(0, 20), 6);
    readonly Node body;
    readonly PrizeTile rewardItem = new(prizeLayout, Theme.Caption with { Size = Theme.Heading.Size });
    readonly Particles sparkles = new(Effects.Merge("#FFC21F")) { Touchable = false };
    readonly Button dishBtn;

    public TowerOfFortuneDish(int index, Vector2 position, Action click)
    {
        dishBtn = new(click) { Role = ButtonRole.Final };
        body = new("Body", Layout.Fill())
        {
            TowerLook.Art(TowerLook.Plate, Layout.Size(480, 172).Move(0, -75)),
            rays,
            fishbone,
            rewardItem.Node,
            new Node("Cover", capLayout) { cap },
            new Node("Sparkles", Layout.Size(60, 60)) { sparkles },
        };
        Node = new($"Dish {index}", Layout.Size(480, 350).Move(position.X, position.Y))
        {
            new Panel(new() { Top = Color.Clear, Bottom = Color.Clear }),
            dishBtn,
            new ButtonSound(null),
            body,
        };
    }

    public Node Node { get; }

    /// <summary>Each floor has something else under the cover, so who goes on clicking after a win doesn't lift it.</summary>
    public bool interactable
    {
        get => dishBtn.Interactable;
        set
        {
            dishBtn.Interactable = value;
            dishBtn.CountAsNew();
        }
    }

    /// <summary>Covers it anew. In a round that has failed, the fish bones are gone with their covers.</summary>
    public void SetReward(ItemPack? prize, bool isFailedRound)
    {
        foreach (var moving in (object[])[cap.Node, rewardItem.Node]) Stage.Current.Tweens.StopAll(moving);
        (cap.Node.Layout, cap.Node.Scale, cap.Node.Rotation, cap.Alpha) = (capLayout, Vector2.One, 0, 1);
        (rewardItem.Node.Layout, rewardItem.Node.Scale) = (prizeLayout, Vector2.One);
        rewardItem.Show(prize);
        cap.Node.Active = prize is not null || !isFailedRound;
        rewardItem.Node.Active = fishbone.Active = rays.Active = interactable = false;
    }

    public void AnimateJump(float delay) => new Sequence(body)
        .Append(body.MoveYTo(30, 0.14f).Ease(Ease.OutQuad))
        .Append(body.MoveYTo(0, 0.3f).Ease(Ease.OutBounce))
        .Delay(delay);

    /// <summary>The cover ducks, and then springs off.</summary>
    public void AnimateOpen(bool clicked)
    {
        var (cover, rest) = (cap.Node, capLayout.Position.Y);
        var opening = new Sequence(cover)
            .Append(cover.ScaleTo(new Vector2(1.1f, 0.9f), 0.15f).Ease(Ease.InCirc))
            .Join(cover.MoveYTo(rest - 10, 0.15f).Ease(Ease.InCirc))
            .Append(cover.MoveYTo(rest + Lift, 0.35f).Ease(Ease.OutCirc))
            .Join(cover.ScaleTo(1, 0.35f).Ease(Ease.OutCirc))
            .Join(cover.RotateTo(Node.X < 0 ? 16 : -16, 0.35f))
            .Insert(0.28, cap.FadeTo(0, 0.22f));
        opening.CallAt(0.16, Uncover);
        if (clicked) opening.CallAt(0.2, Reveal);
        opening.Delay(clicked ? 0 : 0.3f);
    }

    public void AnimateItemTo(Node target, Action landed)
    {
        var prize = rewardItem.Node;
        Node.MoveToFront();
        new Sequence(prize)
            .Append(prize.MoveOnto(target, 0.6f).Ease(Ease.InBack))
            .Join(prize.ScaleTo(0.6f, 0.6f).Ease(Ease.InBack))
            .Call(() => prize.Active = rays.Active = false)
            .Call(landed);
    }

    /// <summary>Takes the fish bone off the plate, and returns where in the world it lay.</summary>
    public Vector2 TakeFish()
    {
        fishbone.Active = false;
        return fishbone.WorldCenter;
    }

    /// <summary>What lies on the plate isn't drawn before this, so that nothing shows under a cover that hops or fades in.</summary>
    void Uncover()
    {
        rewardItem.Node.Active = rewardItem.Prize is not null;
        fishbone.Active = rewardItem.Prize is null && cap.Node.Active;
    }

    void Reveal()
    {
        if (rewardItem.Prize is null)
        {
            SoundController.PlaySound(Tracks.Refused);
            fishbone.PunchRotation(14, 0.5f);
            return;
        }
        SoundController.PlaySound(Tracks.OrderDone);
        rays.Active = true;
        rays.Appear();
        rewardItem.Node.ScaleTo(1.3f, 0.35f).Ease(Ease.OutBack);
        sparkles.Play();
    }
}
