namespace Kestova.Game.Social;

/// <summary>A player's whole profile as it lies in the cloud, with a few values by which people can tell profiles apart.</summary>
public sealed class RemoteUserProfile
{
    public string userId = "";
    public string appVersion = "";
    public string deviceName = "";
    public string date = "";
    public string snapshot = "";
    public int level;
    public int exp;
    public int coins;
    public int gems;
}
