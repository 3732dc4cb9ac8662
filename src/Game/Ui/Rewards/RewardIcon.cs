using System.Globalization;

namespace Kestova.Game.Ui;

/// <summary>A reward's icon with its amount below.</summary>
public static class RewardIcon
{
    /// <summary>The usual room for one.</summary>
    public static Layout Size { get; } = Layout.Size(150, 174);

    public static Node Build(string picture, int amount, Layout layout) => Build(new Picture(picture), amount, layout);

    /// <param name="amount">Null for a single item, whose icon then fills the space.</param>
    public static Node Build(Picture picture, int? amount, Layout layout) =>
        BuildCaptioned(picture, amount?.ToString(CultureInfo.InvariantCulture), layout);

    /// <param name="amount">The amount in words, such as a time.</param>
    public static Node BuildCaptioned(Picture picture, string? amount, Layout layout)
    {
        picture.Touchable = false;
        var reward = new Node("Reward", layout)
        {
            new Node("Picture", new(new(0, amount is null ? 0.1f : 0.34f), new(1, 1), new(0.5f), default, default)) { picture },
        };
        if (amount is not null)
        {
            reward.Add(new Node("Amount", new(new(0, 0), new(1, 0.38f), new(0.5f), default, default)) { new Label(Theme.Small, amount) { Touchable = false } });
        }

        return reward;
    }
}
