namespace Kestova.Engine;

/// <summary>Opening a window keeps one thread busy for a while. Meanwhile others load and compile what the first text and the first picture need.</summary>
static class WarmUp
{
    public static void Begin(Stage stage)
    {
        Task.Run(() =>
        {
            var text = new TextLayout(stage.Markup.Read("Warm 1", new(Font.Any, 40, Color.White) { Outline = Color.Black }), 200, 0.5f);
            new Sprite("warm", text.Size, text.Paint).Render(1).Dispose();
        });
        Task.Run(() => stage.Pictures.Has("warm"));
    }
}
