using Kestova.Game.Config;

namespace Kestova.Game.Mail;

/// <summary>Opens the game's pages on the social networks, whose addresses are remote values.</summary>
public static class SocialMediaLinksOpener
{
    /// <param name="callback">Called only if the browser has taken the page.</param>
    public static void OpenFacebook(Action? callback)
    {
        if (Open("facebook_page_url")) callback?.Invoke();
    }

    public static void OpenInstagram() => Open("instagram_page_url");

    static bool Open(string key)
    {
        var isOpen = Uri.TryCreate(FlexValues.GetString(key), UriKind.Absolute, out var page) && Stage.Current.Application.Device.Open(page);
        if (!isOpen) Log.Warning($"The page named by '{key}' couldn't be opened.");
        return isOpen;
    }
}
