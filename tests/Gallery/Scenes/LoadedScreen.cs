using Kestova.Engine;
using Kestova.Game.App;
using Kestova.Game.Core;

namespace Kestova.Gallery;

/// <summary>A screen for views that need the game's content, texts and values.</summary>
static class LoadedScreen
{
    /// <param name="opening">Finds all that loaded when it is started.</param>
    public static Node Build(Func<Node> scenery, Component opening)
    {
        JsonUtil.CaptureMainThread();
        EngineEventsHelper.Init();
        return new("Screen", Layout.Fill()) { new ApplicationLoader(), scenery(), opening };
    }
}
