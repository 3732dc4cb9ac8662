namespace Kestova.Game.Platform;

/// <summary>Opens web pages in the player's browser, and nothing else: any other address could start a program.</summary>
public static class WebLinks
{
    /// <summary>Null for anything but an absolute http or https address.</summary>
    public static Uri? Parse(string? text) => Uri.TryCreate(text, UriKind.Absolute, out var page) && IsWebPage(page) ? page : null;

    /// <returns>Whether the browser has taken the page.</returns>
    public static bool Open(Uri page)
    {
        var isOpen = IsWebPage(page) && Stage.Current.Application.Device.Open(page);
        if (!isOpen) Log.Warning($"'{page}' can't be opened in a browser.");
        return isOpen;
    }

    static bool IsWebPage(Uri page) => page is { IsAbsoluteUri: true, Scheme: "http" or "https" };
}
