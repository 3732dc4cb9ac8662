using System.Runtime;

namespace Kestova.Engine;

/// <summary>Loads and compiles the text and picture code on other threads while the window opens.</summary>
static class WarmUp
{
    public static void Begin(Stage stage)
    {
        if (stage.Folders.ArePersistent) Log.Guard(() => CompileWhatTheLastRunNeeded(stage.Folders), "Compiling ahead");
        Task.Run(() =>
        {
            var text = new TextLayout(stage.Markup.Read("Warm 1", new(Font.Any, 40, Color.White) { Outline = Color.Black }), 200, 0.5f);
            new Sprite("warm", text.Size, text.Paint).Render(1).Dispose();
        });
        Task.Run(() => stage.Pictures.Has("warm"));
    }

    /// <summary>
    /// Thousands of generic methods can't be precompiled. The runtime lists those that a run needs, and compiles them on another core
    /// when the next one starts.
    /// </summary>
    static void CompileWhatTheLastRunNeeded(Folders folders)
    {
        ProfileOptimization.SetProfileRoot(folders.Cache);
        ProfileOptimization.StartProfile("methods.profile");
    }
}
