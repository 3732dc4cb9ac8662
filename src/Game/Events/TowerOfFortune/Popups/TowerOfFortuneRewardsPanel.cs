using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Ui;

namespace Kestova.Game.Events;

/// <summary>The prizes of a run as a row of a popup, under a line that says what becomes of them. Without prizes it takes no room.</summary>
public sealed class TowerOfFortuneRewardsPanel
{
    readonly Node tray = PopupParts.Rewards();

    public TowerOfFortuneRewardsPanel(string subheaderKey) => Node = new("Prizes", Layout.Top(0))
    {
        new Column { Spacing = 16 },
        new Fit(width: false),
        PopupParts.Heading(MergeLocalization.Localized(subheaderKey)),
        tray,
    };

    public Node Node { get; }

    public void Fill(List<ItemPack> prizes)
    {
        Node.Active = prizes.Count > 0;
        CommonRewardConverter.FillRewardElements(tray, prizes);
    }
}
