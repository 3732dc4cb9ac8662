/*
 * Shows the economy's widgets on one built page, and a waiting reward inside the running game.
 * Build creates two reward boxes, fills the shared list of rewards, initialises the boxes and only
 * then places them in the returned tree. Box and Signs build the parts that would clutter that
 * sequence.
 */
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The rewards box, full and empty, a price that has fallen, an event's tokens, and the signs of all rewards.</summary>
static class EconomyScene
{
    public static Exhibit[] Exhibits =>
    [
        new("Economy", Build),
        Exhibit.InGame("Waiting reward", new() { OnBoard = true }, static host =>
        {
            RewardsBox.AddRewardItem("energy", 1, FieldGroup.CreateCommon(), epIndex: 0);
            host.Wait(2);
        }),
    ];

    public static Node Build()
    {
        var full = Box("Something waits", -290);
        var empty = Box("Empty", 290);
        // Rewards are kept by static calls, not by either box, so the list is cleared first and
        // then holds just this one entry. The boxes differ through the second callback given to
        // Init, true for the full one and false for the empty one.
        RewardsBox.ClearRewards();
        RewardsBox.AddRewardItem("vegetable", 4, FieldGroup.CreateCommon(), epIndex: 0);
        full.Init(static () => null, static () => true, static (_, _, _) => false);
        empty.Init(static () => null, static () => false, static (_, _, _) => false);

        var discount = new DiscountBadge();
        discount.Show(30);
        var tokens = new EventTokenActivityRewardView();
        EventTokenDistributionController.SetupAvailableEventToken(CurrencyManager.instance.eventTokenSystem.metadata);
        tokens.Initialize(5);
        tokens.TryShow();
        // Box returns the rewards box, not its frame, so the titled panel has to be reached
        // through Parent.
        return new("Economy", Layout.Fill())
        {
            new Panel(new() { Top = "#6FC6F5", Bottom = "#57A94E" }),
            full.Node.Parent!,
            empty.Node.Parent!,
            new Node("Price", Layout.Size(460, 170).Move(-290, -520))
            {
                Buttons.Text("70 gems", Surfaces.Paid, Layout.Fill(), static () => { }),
                new Node("Discount", Layout.At(1, 1, 150, 84).Move(40, 34)) { discount },
            },
            new Node("Tokens", Layout.Size(220, 240).Move(290, -500)) { tokens },
            Signs(),
        };
    }

    static Node Signs()
    {
        RewardType[] types = [RewardType.Coins, RewardType.Gems, RewardType.Energy, RewardType.EndlessEnergy, RewardType.AlbumChest, RewardType.NoAds];
        var row = new Node("Signs", Layout.Bottom(190, 40).Move(0, 150)) { new Panel(Surfaces.Card), new Row { Spacing = 30, Align = new(0.5f) } };
        foreach (var type in types) row.Add(new Node($"{type}", Layout.Size(140, 140)) { new Picture(CommonRewardConverter.GetSpriteForCurrency(type)) });
        return row;
    }

    /// <summary>
    /// The frame node is discarded here because adding box.Node makes it the parent, which is how
    /// Build finds it again. A positive x moves the frame to the right of the centre.
    /// </summary>
    static RewardsBox Box(string title, float x)
    {
        var box = RewardsBox.Build(Layout.Size(380, 380).Move(0, 30));
        _ = new Node(title, Layout.Size(540, 640).Move(x, 260))
        {
            new Panel(Surfaces.Board),
            new Node("Title", Layout.Bottom(90).Move(0, 30)) { new Label(Theme.Body, title) },
            box.Node,
        };
        return box;
    }
}
