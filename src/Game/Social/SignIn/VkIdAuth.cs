using Kestova.Game.Values;

namespace Kestova.Game.Social;

public interface IVkIdAuth
{
    /// <summary>Finds out who the player is on VK. No session is left that would need ending.</summary>
    void Authorize(Action<VkAuthResult> callback);
}

public static class VkIdAuth
{
    static IVkIdAuth? instance;

    public static IVkIdAuth Instance => instance ??= new VkIdAuthOAuth(Outside.Services.Settings.SignIn.Vk);

    internal static void ResetAll() => instance = null;
}

public static class VkIdAvailability
{
    /// <summary>Whether the settings offer VK ID, in the place of the games service.</summary>
    public static bool Enabled => Outside.Services.Settings.SignIn.Vk is { ClientId.Length: > 0 } && FlexValues.GetBool("vk_login_enabled");
}

/// <summary>A class and no record, so that printing it shows no token.</summary>
public sealed class VkAuthResult
{
    public bool success { get; init; }

    public string userId { get; init; } = "";

    public string? accessToken { get; init; }

    public string? idToken { get; init; }

    public string? refreshToken { get; init; }

    public string error { get; init; } = "";

    public static VkAuthResult Fail(string error) => new() { error = error };
}
