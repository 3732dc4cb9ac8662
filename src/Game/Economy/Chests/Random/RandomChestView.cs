using Kestova.Game.Config;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>A random chest among rewards or in an offer. It fills its node, and a tap on it tells what may be inside.</summary>
public sealed class RandomChestView : Component
{
    const string DefaultPicture = "random chest";

    readonly RemoteImage icon = new();
    readonly Label amountLabel = new(Theme.Caption) { Touchable = false };
    readonly Node amount = new("Amount", new(new(0, 0), new(1, 0.3f), new(0.5f), default, default));
    readonly Node infoButton;
    RandomChestConfig? config;
    RandomChestTooltip? tooltip;
    Node? container;

    public RandomChestView()
    {
        amount.Add(amountLabel);
        infoButton = new("Info", Layout.Fill())
        {
            new Panel(new() { Top = Color.Clear, Bottom = Color.Clear }),
            new Button(ShowTooltip),
        };
    }

    /// <summary>Whether its tooltip opens downwards, for a chest right under a title.</summary>
    public bool TellsBelow { get; init; }

    /// <param name="specificContainerTarget">Where the tooltip goes so that nothing cuts it off; null for the top of the canvas.</param>
    public void Setup(
        RandomChestConfig config, int count, bool tooltipEnabled = true, bool amountEnabled = true, Node? specificContainerTarget = null)
    {
        (this.config, container) = (config, specificContainerTarget);
        (infoButton.Active, amount.Active, amountLabel.Text) = (tooltipEnabled, amountEnabled, $"x{count}");
        RemoveTooltip();
        var sprite = ResourcesPack.randomChestsPoolConfig?.GetRewardIconForId(config.id);
        if (sprite is null) Log.Warning($"Could not load random chest icon. Switch to default icon {DefaultPicture}");
        if (sprite?.HasAsset() is false) icon.StartLoading(new(DefaultPicture));
        icon.StartLoading(sprite ?? new(DefaultPicture));
    }

    /// <summary>For a chest that isn't in the pool and has a built-in picture.</summary>
    public void Setup(RandomChestConfig config, string picture)
    {
        (this.config, amount.Active) = (config, false);
        icon.StartLoading(new(picture));
    }

    public void ShowTooltip()
    {
        if (config is null || (container ?? Node.GetAbove<Canvas>()?.Node) is not { } parent) return;
        if (tooltip is null) parent.Add((tooltip = RandomChestTooltip.Build(config)).Node);
        tooltip.Show(Node, TellsBelow);
    }

    public void Hide() => tooltip?.Hide();

    protected override void Created()
    {
        Node.Add(new Node("Picture", Layout.Fill()) { icon });
        Node.Add(amount);
        Node.Add(infoButton);
        var signSize = Math.Min(54, Node.Width * 0.4f);
        infoButton.Add(InfoSign.Build(Layout.At(1, 1, signSize, signSize)));
    }

    /// <summary>The tooltip has another parent, and would stay behind.</summary>
    protected override void Disabled() => RemoveTooltip();

    void RemoveTooltip()
    {
        tooltip?.Node.Destroy();
        tooltip = null;
    }
}
