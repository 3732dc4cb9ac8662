/*
 * Builds a card with picture, amount and title for one reward, and moves it through a chest
 * opening. Created assembles the nodes, with the ×2 badge scaled to zero. Animate then flies the
 * card in, ShowX2 makes the badge pop up, and Take sends the icons off and shrinks the card.
 * LootItemRandomChest swaps the picture through BuildIcon and leaves ShowX2 empty.
 */
using System.Globalization;
using System.Numerics;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>The view of one reward from a chest.</summary>
public class LootItem(ChestClaimPopupReward reward) : Component
{
    /// <summary>Below this scale the captions are hidden.</summary>
    const float Readable = 0.7f;

    static readonly PanelStyle purple = Surfaces.Card with { Top = "#FBF2FF", Bottom = "#E6CCFF", Border = "#B07BE0", Edge = "#8650BD" };
    static readonly PanelStyle badge = Surfaces.Close with { Roundness = 0.5f, EdgeHeight = 8 };

    readonly Particles sparks = new(Effects.Merge("#FFC21F"));
    readonly Node x2Icon = new("Twice", Layout.At(1, 1, 118, 92).Move(26, 22))
    {
        new Panel(badge),
        new Node("Text", Layout.Fill(8, 4, 8, 10)) { new Label(Theme.OnColor(Theme.Heading.Size, badge), "×2") },
    };
    readonly Node title = new("Title", Layout.Bottom(66, 12).Move(0, 16));

    /// <summary>The item's layout size.</summary>
    public static Layout Size { get; } = Layout.Size(314, 366);

    /// <summary>The reward's picture. Currencies always use their standard icon.</summary>
    Sprite? Sprite => CommonRewardConverter.GetSpriteForCurrency(reward.kind) ?? reward.image;

    /// <summary>
    /// These four kinds take their standard title, whatever the reward carries. Created localizes
    /// the result.
    /// </summary>
    string Title => reward.kind is RewardType.Coins or RewardType.Gems or RewardType.Energy or RewardType.EndlessEnergy
        ? CommonRewardConverter.GetTitleForCurrency(reward.kind)
        : reward.title;

    /// <summary>
    /// Three items give "x3", 250 coins give "250", and NoAds shows nothing. Endless energy is
    /// counted in seconds and shown as a duration.
    /// </summary>
    string Amount => reward.kind switch
    {
        RewardType.NoAds => "",
        RewardType.EndlessEnergy => TimeSpan.FromSeconds(reward.amount).FormatDynamicFromTripleExcludeZero(),
        RewardType.Item or RewardType.AlbumChest or RewardType.RandomChest => string.Create(CultureInfo.InvariantCulture, $"x{reward.amount}"),
        _ => string.Create(CultureInfo.InvariantCulture, $"{reward.amount}"),
    };

    /// <summary>Flies in an arc from a point of the world to its own place.</summary>
    public void Animate(Vector2 flyFrom, float scale, float delay)
    {
        // The caller must have put the node in its place already: that is the goal of the flight,
        // and has to be read before WorldPosition overwrites it.
        var position = Node.Position;
        title.Active = scale >= Readable;
        Node.WorldPosition = flyFrom;
        Node.Scale = default;
        // X and Y run for the same time but with different easing, which bends the path.
        Node.MoveXTo(position.X, 0.7f).Ease(Ease.InOutSine).Delay(delay);
        Node.MoveYTo(position.Y, 0.7f).Ease(Ease.OutBack).Delay(delay);
        Node.ScaleTo(scale, 0.5f).Ease(Ease.OutBack).Delay(delay);
    }

    /// <summary>Shows that it is there twice.</summary>
    public virtual void ShowX2(float delay)
    {
        x2Icon.ScaleTo(1, 0.5f).Ease(Ease.OutBack, 3).Delay(delay);
        Motions.After(delay, sparks.Play).Of(Node);
    }

    /// <summary>Hides the item and flies it to its counter, if that is visible.</summary>
    /// <param name="landed">Called when all icons have landed.</param>
    public void Take(int times, EnumCurrencySourceType source, Action landed)
    {
        // The multiplied amount goes into a copy, so 50 taken twice flies as 100 while the reward
        // itself keeps 50.
        FlyingRewards.FlyPaid(Node, [reward with { amount = reward.amount * times }], source, landed);
        // Stops a flight from Animate that is still running, or its scaling would work against the
        // shrinking below.
        Stage.Tweens.StopAll(Node);
        Node.ScaleTo(0, 0.3f).Ease(Ease.InBack);
    }

    protected virtual Component BuildIcon() => new Picture(Sprite) { Touchable = false };

    protected override void Created()
    {
        // Keeps the badge invisible until ShowX2 scales it up.
        x2Icon.Scale = default;
        Node.Add(new Node("Card", Layout.Fill(22, 0, 22, 86))
        {
            new Panel(reward.kind is RewardType.AlbumChest ? purple : Surfaces.Card),
            new Node("Picture", Layout.Fill(36, 22, 36, 84)) { BuildIcon() },
            new Node("Amount", Layout.Bottom(66, 20).Move(0, 18)) { new Label(Theme.Heading, Amount) },
            x2Icon,
        });
        title.Add(new Label(Theme.Caption with { Size = Theme.Body.Size }, MergeLocalization.Localized(Title)));
        Node.Add(title);
        Node.Add(new Node("Sparks", Layout.Size(100, 100)) { sparks });
    }
}
