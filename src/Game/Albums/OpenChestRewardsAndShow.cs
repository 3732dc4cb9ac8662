namespace Kestova.Game.Albums;

/// <summary>Opens album chests and shows what was in them.</summary>
/// <param name="fromMerge">Whether a merge has won them.</param>
/// <param name="callback">Called when the player has seen everything.</param>
public delegate void OpenChestRewardsAndShow(string chestID, int amount, bool fromMerge, Action? callback);
