/*
 * Maps devices to documents, tokens to devices and logins to documents, and answers whether a
 * device may use a document. CloudSaveServer changes it in place and writes it to its file.
 */
namespace Kestova.LocalServer;

/// <summary>Who may use which document. Devices, tokens and logins stand here as digests only.</summary>
sealed record CloudAccounts(
    Dictionary<string, List<string>> DocumentsOfDevice,
    Dictionary<string, string> DeviceOfToken,
    Dictionary<string, string> DocumentOfLogin)
{
    public bool Knows(string documentId) => DocumentsOfDevice.Values.Any(ids => ids.Contains(documentId));

    public bool MayUse(string device, string documentId) => DocumentsOfDevice.TryGetValue(device, out var ids) && ids.Contains(documentId);

    public void Grant(string device, string documentId)
    {
        if (!MayUse(device, documentId)) DocumentsOfDevice[device] = [.. DocumentsOfDevice.GetValueOrDefault(device, []), documentId];
    }

    /// <summary>
    /// Tokens go last, because they are judged by which devices still have documents: one that
    /// loses its only document loses its tokens, one with another keeps them. Dictionary allows
    /// Remove during enumeration.
    /// </summary>
    public void Forget(string documentId)
    {
        foreach (var (login, _) in DocumentOfLogin.Where(link => link.Value == documentId)) DocumentOfLogin.Remove(login);
        foreach (var (device, ids) in DocumentsOfDevice)
        {
            if (ids.Remove(documentId) && ids.Count == 0) DocumentsOfDevice.Remove(device);
        }

        foreach (var (token, _) in DeviceOfToken.Where(entry => !DocumentsOfDevice.ContainsKey(entry.Value))) DeviceOfToken.Remove(token);
    }
}
