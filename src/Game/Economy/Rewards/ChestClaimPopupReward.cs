using Kestova.Game.Board;

namespace Kestova.Game.Economy;

/// <summary>One line of what a chest shows when it is opened.</summary>
/// <param name="title">The key of its text.</param>
/// <param name="referenceItem">The item that it gives, if it gives one.</param>
/// <param name="id">Which random chest it is, if it is one.</param>
public sealed record ChestClaimPopupReward(Sprite? image, int amount, string title, ItemData? referenceItem, RewardType kind, string id = "");
