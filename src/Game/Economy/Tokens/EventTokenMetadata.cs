using Kestova.Game.Content;

namespace Kestova.Game.Economy;

/// <summary>How the tokens of an event look.</summary>
/// <param name="titleLocKey">The key of their name.</param>
public readonly record struct EventTokenMetadata(RemoteSprite? remoteSprite, Sprite? sprite, string titleLocKey);
