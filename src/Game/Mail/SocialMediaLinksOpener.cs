using Kestova.Game.Platform;
using Kestova.Game.Values;

namespace Kestova.Game.Mail;

/// <summary>Opens the game's pages on the social networks, whose addresses are remote values.</summary>
public static class SocialMediaLinksOpener
{
    const string FacebookKey = "facebook_page_url", InstagramKey = "instagram_page_url";

    public static bool HasFacebook => PageOf(FacebookKey) is not null;

    public static bool HasInstagram => PageOf(InstagramKey) is not null;

    /// <param name="callback">Called only if the browser has taken the page.</param>
    public static void OpenFacebook(Action? callback)
    {
        if (Open(FacebookKey)) callback?.Invoke();
    }

    public static void OpenInstagram() => Open(InstagramKey);

    static bool Open(string key)
    {
        if (PageOf(key) is { } page) return WebLinks.Open(page);

        Log.Warning($"The remote value '{key}' names no web page.");
        return false;
    }

    static Uri? PageOf(string key) => WebLinks.Parse(FlexValues.GetString(key));
}
