using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Board;
using Kestova.Game.Core;
using Kestova.Game.Economy;

namespace Kestova.Gallery;

/// <summary>The first field, to be played as in the game.</summary>
public static class GameplayExhibit
{
    public static Node Build()
    {
        EngineEventsHelper.Init();
        var screen = new Node("Screen", Layout.Fill()) { new ApplicationLoader() };
        Motions.After(0, () =>
        {
            CurrencyManager.Init();
            var scene = GameplayScene.Build();
            screen.Add(scene.Node);
            scene.Open();
        });
        return screen;
    }
}
