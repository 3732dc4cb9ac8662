/*
 * Shows tutorials at chosen steps inside a running game. For each entry, At fetches the tutorial's
 * TutorialOccasion, whose Setup configures the game and whose Arrange prepares the running host,
 * and then follows the tutorial for the given number of moves.
 */
using Kestova.Game.Tutorials;

namespace Kestova.Gallery;

/// <summary>The tutorials after the first level, each at the steps that look different.</summary>
static class LaterTutorialsScene
{
    public static Exhibit[] Exhibits =>
    [
        At("chest", EnumFtue.ChestUnlock, 0),
        At("fridges", EnumFtue.MergeFridgesV2, 0),
        At("speed-up", EnumFtue.SpeedUp, 1),
        At("new item", EnumFtue.NewItem, 2),
        At("storage", EnumFtue.Storage, 0),
        At("bubble", EnumFtue.Bubbles, 1),
        At("generator", EnumFtue.EnergyContainer, 4),
        At("fresh energy", EnumFtue.EnergyContainer, 7),
        At("double energy", EnumFtue.EnergyConsumption, 0),
        At("energy button", EnumFtue.EnergyConsumption, 1),
        At("energy choice", EnumFtue.EnergyConsumption, 3),
        At("free energy", EnumFtue.OutOfEnergy, 0),
        At("player level", EnumFtue.PlayerLevelUp, 0),
        At("stars", EnumFtue.MenuChestFirst, 0),
        At("level chest", EnumFtue.MenuChestLevel, 0),
        At("new season", EnumFtue.NewSeason, 0),
        At("new orders", EnumFtue.NewSeason, 2),
        At("old season", EnumFtue.NewSeason, 4),
    ];

    /// <summary>
    /// With 0 moves the picture shows what Arrange led to. A tutorial may appear several times with
    /// different counts, as EnergyContainer does with 4 and 7; a changed order of its steps means
    /// new counts here.
    /// </summary>
    static Exhibit At(string name, EnumFtue tutorial, int moves)
    {
        var occasion = TutorialOccasion.Of(tutorial);
        return Exhibit.InGame($"Tutorial {name}", occasion.Setup, host =>
        {
            occasion.Arrange(host);
            host.FollowTutorial(moves);
            host.Wait(0.7);
        });
    }
}
