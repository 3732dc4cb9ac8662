namespace Kestova.Game.App;

/// <summary>Opens web pages in the player's browser, and nothing else: any other address could start a program.</summary>
public static class WebLinks
{
    /// <summary>Null for anything but an absolute http or https address.</summary>
    public static Uri? Parse(string? text) => Uri.TryCreate(text, UriKind.Absolute, out var page) && IsWebPage(page) ? page : null;

    public static void Open(Uri page)
    {
        if (!IsWebPage(page) || !Stage.Current.Application.Device.Open(page)) Log.Warning($"'{page}' can't be opened in a browser.");
    }

    static bool IsWebPage(Uri page) => page is { IsAbsoluteUri: true, Scheme: "http" or "https" };
}
