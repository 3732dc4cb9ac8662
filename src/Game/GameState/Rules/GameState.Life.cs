/*
 * Declares the entry points through which a scene hands the rules what they work with: the season
 * config, the two containers, the item and chain objects, and callbacks into the scene's windows.
 */
using System.Diagnostics.CodeAnalysis;
using Kestova.Game.Albums;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Events;

namespace Kestova.Game.Progress;

/// <summary>How the rules begin with a scene and end with it.</summary>
public sealed partial class GameState
{
    public void Init() => throw new NotImplementedException();

    public void SetupSeasonsConfig(SeasonsConfig config, ResourcesPack resourcesPack) => throw new NotImplementedException();

    /// <summary>
    /// Only openChestRewardsAndShow and starsChest may be null. The action passed as
    /// fakeSelectInfoWindow must cope with a null cell.
    /// </summary>
    public void Setup(
        Node bottomContainer,
        Node topContainer,
        Action resetInfoWindow,
        ItemObject[] items,
        ReceivedItemsController receivedItemsController,
        ChainObject[] chains,
        ResourcesPack resourcesPack,
        GoalsController goalsController,
        OpenChestRewardsAndShow? openChestRewardsAndShow,
        StarsChest? starsChest,
        Action<Cell?> fakeSelectInfoWindow,
        Func<RewardsBox.RewardsBoxData> getMainRewardsBoxData) => throw new NotImplementedException();
}
