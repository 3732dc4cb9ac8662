using Kestova.Services;

namespace Kestova.Game.Core;

/// <summary>Where every feature finds the outside services. They stay the same when the game starts over inside the program.</summary>
public static class Outside
{
    static OutsideServices? services;

    /// <summary>The local ones until the program hands in its choice.</summary>
    public static OutsideServices Services { get => services ??= new(); set => services = value; }

    internal static void ResetAll() => services = null;
}
