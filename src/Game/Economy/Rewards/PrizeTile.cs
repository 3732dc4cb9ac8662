using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>A prize's picture with its amount on the lower edge. Unlike a row of rewards, it can show one prize after the other.</summary>
public sealed class PrizeTile
{
    readonly Picture picture = new((Sprite?)null) { Touchable = false };
    readonly Label amount;

    public PrizeTile(Layout layout, TextStyle? style = null)
    {
        amount = new(style ?? Theme.Caption) { Touchable = false };
        Node = new("Prize", layout)
        {
            new Node("Picture", new(new(0, 0.12f), new(1, 1), new(0.5f), default, default)) { picture },
            new Node("Amount", Layout.Bottom(amount.Style.Size * 1.4f, -12).Move(0, -6)) { amount },
        };
    }

    public Node Node { get; }

    public ItemPack? Prize { get; private set; }

    public static string DescribeAmount(ItemPack prize) =>
        prize.s is ItemPack.ENDLESS_ENERGY ? TimeSpan.FromSeconds(prize.x).FormatDynamicFromTripleExcludeZero()
        : prize.IsItCurrency() ? $"{prize.x}"
        : $"x{prize.x}";

    /// <summary>Without a prize the tile is switched off.</summary>
    /// <param name="words">None for the usual amount.</param>
    public void Show(ItemPack? prize, string? words = null)
    {
        (Prize, Node.Active) = (prize, prize is not null);
        if (prize is null) return;
        amount.Text = words ?? DescribeAmount(prize);
        prize.GetRewardSprite(sprite =>
        {
            if (Prize == prize) picture.Sprite = sprite;
        });
    }

    /// <summary>Shows something that isn't a reward.</summary>
    public void Show(Sprite? sprite, string words)
    {
        (Prize, Node.Active, picture.Sprite, amount.Text) = (null, sprite is not null, sprite, words);
    }
}
