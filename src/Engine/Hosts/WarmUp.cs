namespace Kestova.Engine;

/// <summary>
/// Opening a window keeps one thread busy for a quarter of a second. Meanwhile others load and compile what the first
/// picture of any game needs, which takes just as long.
/// </summary>
static class WarmUp
{
    public static void Begin()
    {
        Task.Run(static () => new TextLayout([new("Warm 1", new(Font.Any, 40, Color.White))], 200, 0.5f).Size);
        Task.Run(static () =>
        {
            using var svg = new Svg.Skia.SKSvg();
            svg.FromSvg("""
                <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9">
                  <defs><linearGradient id="a"><stop offset="0" stop-color="#FFF" /><stop offset="1" stop-color="#000" /></linearGradient></defs>
                  <g transform="rotate(9)"><path d="M0 0h9v9z" fill="url(#a)" stroke="#FFF" /><ellipse cx="1" cy="1" rx="1" ry="1" opacity="0.5" /></g>
                </svg>
                """);
        });
    }
}
