using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;

namespace Kestova.Game.Core;

public static class Crypto
{
    /// <summary>The digest that the cloud servers expect. It is not a protection, so never pass it a secret.</summary>
    [SuppressMessage("Security", "CA5350", Justification = "The servers know no other.")]
    public static string Sha1String(string s) => Convert.ToHexStringLower(SHA1.HashData(Encoding.UTF8.GetBytes(s)));
}
