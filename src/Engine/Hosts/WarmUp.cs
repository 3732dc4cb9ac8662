namespace Kestova.Engine;

/// <summary>
/// Opening a window keeps one thread busy for a quarter of a second. Meanwhile another loads and compiles what the first
/// text needs, which takes half as long.
/// </summary>
static class WarmUp
{
    public static void Begin() => Task.Run(static () => new TextLayout([new("Warm 1", new(Font.Any, 40, Color.White))], 200, 0.5f).Size);
}
