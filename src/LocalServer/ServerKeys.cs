using System.Security.Cryptography;
using System.Text;

namespace Kestova.LocalServer;

/// <summary>The keys of one server, made at its first start.</summary>
/// <param name="ServerKey">Clients name it when they sign in.</param>
/// <param name="SigningPrefix">Clients sign their cloud-save requests with it.</param>
/// <param name="SessionKey">Signs the sessions, and never leaves the server.</param>
public sealed record ServerKeys(string ServerKey, string SigningPrefix, string SessionKey)
{
    const string FileName = "keys.json";
    const string Alphabet = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    const UnixFileMode Private = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>A record would print its members, and so bring the keys into a log.</summary>
    public override string ToString() => nameof(ServerKeys);

    /// <summary>Each use has a key of its own, so that a signature for one can't stand in for another.</summary>
    internal byte[] Sign(string text, string use) => HMACSHA256.HashData(Encoding.UTF8.GetBytes(SessionKey + use), Encoding.UTF8.GetBytes(text));

    internal static ServerKeys ReadOrCreate(string? folder)
    {
        if (folder is not null) CreatePrivateFolder(folder);
        using var file = new StateFile<ServerKeys>(folder, FileName);
        var keys = file.Read() ?? new(RandomText(12), RandomText(5), RandomText(48));
        file.Write(keys);

        // A folder that was there before may be open to others.
        if (folder is not null && !OperatingSystem.IsWindows()) File.SetUnixFileMode(Path.Combine(folder, FileName), Private);
        return keys;
    }

    internal static string RandomText(int length) => RandomNumberGenerator.GetString(Alphabet, length);

    /// <summary>Compares in a time that doesn't tell how much of a guess was right.</summary>
    internal static bool AreEqual(string one, string other) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(one), Encoding.UTF8.GetBytes(other));

    static void CreatePrivateFolder(string folder)
    {
        try
        {
            if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
            else Directory.CreateDirectory(folder, Private | UnixFileMode.UserExecute);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new UnusableFolderException(folder, exception);
        }
    }
}
