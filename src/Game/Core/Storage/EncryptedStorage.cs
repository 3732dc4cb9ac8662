using System.Security.Cryptography;
using System.Text;

namespace Kestova.Game.Core;

/// <summary>
/// Keeps tokens in the store in encrypted form, so that a save which is sent to the help desk gives no account away. The key
/// lies in a file that only the player can read. The values stay on this device.
/// </summary>
public static class EncryptedStorage
{
    const string Prefix = "sealed:", KeyFile = "tokens.key";
    const int KeySize = 32, NonceSize = 12, TagSize = 16;

    /// <summary>Empty when there is none, or when its key is lost. A value that was stored in the clear is still read.</summary>
    public static string GetString(string key)
    {
        var stored = DataStorage.GetString(key, deviceSpecific: true, "");
        if (!stored.StartsWith(Prefix, StringComparison.Ordinal)) return stored;
        try
        {
            var box = Convert.FromBase64String(stored[Prefix.Length..]).AsSpan();
            var plain = new byte[Math.Max(0, box.Length - NonceSize - TagSize)];
            using var cipher = new AesGcm(ReadKey(), TagSize);
            cipher.Decrypt(box[..NonceSize], box[(NonceSize + TagSize)..], box.Slice(NonceSize, TagSize), plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception exception) when (exception is CryptographicException or FormatException or ArgumentException)
        {
            Log.Warning($"The stored value {key} can't be unsealed and counts as missing.");
            return "";
        }
    }

    /// <summary>An empty text deletes the key.</summary>
    public static void SetString(string key, string value) =>
        DataStorage.SetString(key, value.Length == 0 ? "" : Seal(value), deviceSpecific: true);

    static string Seal(string value)
    {
        var plain = Encoding.UTF8.GetBytes(value);
        var box = new byte[NonceSize + TagSize + plain.Length].AsSpan();
        RandomNumberGenerator.Fill(box[..NonceSize]);
        using var cipher = new AesGcm(ReadKey(), TagSize);
        cipher.Encrypt(box[..NonceSize], plain, box[(NonceSize + TagSize)..], box.Slice(NonceSize, TagSize));
        return Prefix + Convert.ToBase64String(box);
    }

    static byte[] ReadKey()
    {
        var path = Path.Combine(Stage.Current.Folders.Data, KeyFile);
        if (File.Exists(path) && File.ReadAllBytes(path) is { Length: KeySize } known) return known;

        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        var key = RandomNumberGenerator.GetBytes(KeySize);
        using var file = new FileStream(path, options);
        file.Write(key);
        return key;
    }
}
