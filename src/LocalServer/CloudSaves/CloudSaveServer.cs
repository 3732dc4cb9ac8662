using System.Collections.Specialized;
using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;
using System.Text;
using System.Web;

namespace Kestova.LocalServer;

/// <summary>
/// Keeps players' profiles as documents. A device may use the documents that it has created or reached through a sign-in
/// provider; a provider's account may use the one document that it is linked to.
/// </summary>
public sealed class CloudSaveServer : IDisposable
{
    /// <summary>The most bytes of a request; a profile of many years takes a small part of it.</summary>
    public const int LargestRequest = 900 * 1024;

    const string Anonymous = "anonymous";

    static readonly string[] providers = ["facebook", "google", "vk"];

    readonly ServerKeys keys;
    readonly Func<DateTime> utcNow;

    /// <summary>Bounds how fast one machine can fill the disk.</summary>
    readonly Quota additions = new(200, TimeSpan.FromHours(1));

    readonly StateFile<CloudAccounts> file;
    readonly CloudDocuments documents;

    CloudAccounts accounts;

    internal CloudSaveServer(string? folder, ServerKeys keys, Func<DateTime> utcNow)
    {
        (this.keys, this.utcNow) = (keys, utcNow);
        file = new(folder, "cloud.json");
        documents = new(folder);
        accounts = file.Read() ?? new([], [], []);
    }

    public void Dispose() => file.Dispose();

    internal ServerResponse Handle(ServerRequest request)
    {
        if (request.Body.Length > LargestRequest) throw Refusal.TooLarge();
        var form = HttpUtility.ParseQueryString(Encoding.UTF8.GetString(request.Body));
        var name = request.Address.AbsolutePath[Backend.CloudPath.Length..];
        try
        {
            var response = Answer(request, name, form);

            // The documents have files of their own.
            if (name is not ("getDocument" or "setDocument")) file.Write(accounts);
            return response;
        }
        catch (Exception exception) when (exception is not Refusal)
        {
            accounts = file.LastWritten ?? accounts;
            throw;
        }
    }

    ServerResponse Answer(ServerRequest request, string name, NameValueCollection form) => (request.Method, name) switch
    {
        ("POST", "authAnonymous") => AuthAnonymous(form, request.Client),
        ("POST", "authWithToken") => AuthWithToken(form, request.Client),
        ("POST", "getDocument") => GetDocument(form),
        ("POST", "setDocument") => SetDocument(form),
        ("POST", "deleteAccount") => DeleteAccount(form),

        // This server has no way to tell where a client is.
        ("GET", "getCountryCode") => ServerResponse.Json(new { country = "" }),
        _ => throw Refusal.NotFound("call"),
    };

    ServerResponse AuthAnonymous(NameValueCollection form, string client)
    {
        RequireSignature(form, "user_id", "device_id", "platform");
        var device = Digest(Field(form, "device_id"));

        // A document that isn't here was deleted, or belongs to a server that the game has used before.
        var documentId = form["document_id"] ?? "";
        if (!accounts.Knows(documentId)) accounts.Grant(device, documentId = FindUnused(device) ?? CreateId(client));
        else if (!accounts.MayUse(device, documentId)) throw NotTheOwner();

        var token = TokenOf(device);
        accounts.DeviceOfToken[Digest(token)] = device;
        return ServerResponse.Json(new { id_token = token, document_id = documentId });
    }

    /// <summary>A document that the device was given in an answer that got lost.</summary>
    string? FindUnused(string device) => accounts.DocumentsOfDevice.GetValueOrDefault(device)?.Find(id => documents.Read(id) is null);

    string CreateId(string client)
    {
        CountAddition(client);
        return World.NewId();
    }

    void CountAddition(string client) => additions.Spend(client, new(utcNow().Ticks, TimeSpan.Zero));

    ServerResponse AuthWithToken(NameValueCollection form, string client)
    {
        RequireSignature(form, "id_token", "document_id", "provider");
        if (!providers.Contains(form["provider"])) throw Refusal.Invalid("The provider is unknown.");
        var (device, login) = (Digest(Field(form, "device_id")), Login(Field(form, "provider"), Field(form, "id_token")));
        var (isKnown, documentId) = (accounts.DocumentOfLogin.TryGetValue(login, out var linked), linked ?? "");
        if (!isKnown || form["forced"] == "true")
        {
            documentId = Field(form, "document_id");
            if (!accounts.MayUse(device, documentId)) throw NotTheOwner();
        }

        if (!isKnown || !accounts.MayUse(device, documentId)) CountAddition(client);
        accounts.DocumentOfLogin[login] = documentId;
        accounts.Grant(device, documentId);
        return new(200, documentId);
    }

    /// <summary>An empty answer says that there is nothing which the device hasn't seen.</summary>
    ServerResponse GetDocument(NameValueCollection form) =>
        new(200, documents.Read(RequireDocument(form)) is { } document && document.Sync != form["last_sync"] ? document.Data : "");

    ServerResponse SetDocument(NameValueCollection form)
    {
        var id = RequireDocument(form);
        var document = new CloudDocument(Field(form, "last_sync"), Field(form, "data", LargestRequest));
        if (form["forced"] != "1" && documents.Read(id) is { } stored && stored.Sync != form["prev_sync"])
        {
            throw Refusal.Conflict("Another device has saved since.");
        }

        documents.Write(id, document);
        return new(200);
    }

    /// <summary>Only the device's id proves anything: the game shows the user id, and a provider's id may be public.</summary>
    ServerResponse DeleteAccount(NameValueCollection form)
    {
        foreach (var id in accounts.DocumentsOfDevice.GetValueOrDefault(Digest(Field(form, "device_id")), []).ToList())
        {
            documents.Delete(id);
            accounts.Forget(id);
        }

        return new(200);
    }

    /// <summary>Only an id that the server has made itself gets past this check, and so into a file's name.</summary>
    string RequireDocument(NameValueCollection form)
    {
        RequireSignature(form, "id_token", "document_id", "provider");
        var (token, id, provider) = (Field(form, "id_token"), Field(form, "document_id"), Field(form, "provider"));
        var isOwner = provider == Anonymous
            ? accounts.DeviceOfToken.TryGetValue(Digest(token), out var device) && accounts.MayUse(device, id)
            : accounts.DocumentOfLogin.GetValueOrDefault(Login(provider, token)) == id;
        return isOwner ? id : throw NotTheOwner();
    }

    [SuppressMessage("Security", "CA5350", Justification = "The protocol fixes the digest. It marks the game's requests and grants nothing.")]
    void RequireSignature(NameValueCollection form, params string[] fields)
    {
        var signed = Encoding.UTF8.GetBytes(keys.SigningPrefix + string.Concat(fields.Select(name => form[name])));
        if (!ServerKeys.AreEqual(form["token"] ?? "", Convert.ToHexStringLower(SHA1.HashData(signed))))
        {
            throw Refusal.Unauthenticated("The request's signature is wrong.");
        }
    }

    /// <summary>The same at each sign-in, so that they leave no trail of old tokens.</summary>
    string TokenOf(string device) => Convert.ToHexStringLower(keys.Sign(device, "cloud"));

    static string Field(NameValueCollection form, string name, int longest = 128) =>
        form[name] is { Length: > 0 } value && value.Length <= longest ? value : throw Refusal.Invalid($"\"{name}\" is missing or too long.");

    static Refusal NotTheOwner() => Refusal.Forbidden("The document belongs to somebody else.");

    static string Login(string provider, string token) => Digest($"{provider}:{token}");

    static string Digest(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
