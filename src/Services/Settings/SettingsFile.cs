/*
 * Turns a JSON settings file into a typed record, or fails with one readable line. Read parses the
 * text into a document, CheckNames walks it beside the serializer's own description of the types,
 * and only then is the document deserialized. Both passes share the options from OptionsFor, whose
 * Entry converters hand special types to the small Read methods below. Those throw
 * BadEntryException, and Describe words every failure that Read catches.
 */
using System.Net;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Kestova.Services;

/// <summary>
/// Reads a JSON file of settings, with names in camel case and comments allowed. Besides texts, numbers, truth values, enums, lists
/// and records, an entry can be a <see cref="Uri"/> (http or https), an <see cref="IPAddress"/>, a <see cref="DirectoryInfo"/> (must
/// exist; relative to the file) or a <see cref="Secret"/> (a text, or { "env": "VARIABLE" }).
/// A <c>required</c> entry must be there when its section is.
/// </summary>
public static class SettingsFile
{
    /// <exception cref="InvalidDataException">The file can't be used. The message is one line and names the entry, never its value.</exception>
    public static T Read<T>(string file)
    {
        try
        {
            using var stream = File.OpenRead(file);
            using var document = JsonDocument.Parse(stream, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
            // The full path is taken first, since a bare "a.json" has no folder part to which
            // relative folders could be joined.
            var options = OptionsFor(Path.GetDirectoryName(Path.GetFullPath(file))!);
            // CheckNames lets anything but an object pass, and a lone null would deserialize to
            // null.
            if (document.RootElement.ValueKind != JsonValueKind.Object) throw new InvalidDataException("it must hold one JSON object");
            // Must come before Deserialize, which by default skips unknown names, so a misspelt
            // optional entry would quietly keep its default.
            CheckNames(document.RootElement, options.GetTypeInfo(typeof(T)), "");
            return document.Deserialize<T>(options)!;
        }
        catch (Exception exception) when (exception is JsonException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            throw new InvalidDataException($"The settings in {file} can't be used: {Describe(exception).ReplaceLineEndings(" ")}.");
        }
    }

    /// <summary>
    /// Made anew for each file, since the folder converter holds that file's folder. Enums are
    /// taken by name only, and null is refused where the property's type doesn't allow it.
    /// </summary>
    static JsonSerializerOptions OptionsFor(string folder) => new()
    {
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        RespectNullableAnnotations = true,
        Converters =
        {
            new JsonStringEnumConverter(JsonNamingPolicy.CamelCase, allowIntegerValues: false),
            new Entry<Uri>(ReadAddress),
            new Entry<IPAddress>(static value => IPAddress.TryParse(TextOf(value), out var ip) ? ip : throw new BadEntryException("is no IP address")),
            new Entry<Secret>(ReadSecret),
            new Entry<DirectoryInfo>(value => ReadFolder(value, folder)),
        },
    };

    /// <summary>The serializer checks names too, but its messages speak of .NET types.</summary>
    static void CheckNames(JsonElement value, JsonTypeInfo type, string prefix)
    {
        // Elements get the list's own prefix, so a message names the list but not the position in
        // it.
        if (type.Kind == JsonTypeInfoKind.Enumerable && value.ValueKind == JsonValueKind.Array)
        {
            foreach (var element in value.EnumerateArray()) CheckNames(element, type.Options.GetTypeInfo(type.ElementType!), prefix);
        }

        // Types with a converter of their own aren't of kind Object, so the "env" form of a Secret
        // is left to ReadSecret. A value of the wrong kind is left to the deserializer, which
        // reports its path.
        if (type.Kind != JsonTypeInfoKind.Object || value.ValueKind != JsonValueKind.Object) return;
        // Properties that can't be set are no entries. Names are compared with case, so "Url"
        // doesn't match "url".
        var known = type.Properties.Where(static entry => entry.Set is not null).ToDictionary(static entry => entry.Name);
        var seen = new HashSet<string>();
        foreach (var entry in value.EnumerateObject())
        {
            if (!known.TryGetValue(entry.Name, out var property))
            {
                throw new InvalidDataException($"'{prefix}{entry.Name}' is unknown; the entries there are {string.Join(", ", known.Keys)}");
            }

            if (!seen.Add(entry.Name)) throw new InvalidDataException($"'{prefix}{entry.Name}' stands twice");
            // The prefix grows with the depth: inside "slack" it is "slack.", so a wrong "chanel"
            // is reported as 'slack.chanel'.
            CheckNames(entry.Value, type.Options.GetTypeInfo(property.PropertyType), $"{prefix}{entry.Name}.");
        }

        // Reached only for a section that is present: leaving out "slack" is fine, but an empty
        // one is refused.
        if (known.Values.FirstOrDefault(entry => entry.IsRequired && !seen.Contains(entry.Name)) is { } missing)
        {
            throw new InvalidDataException($"'{prefix}{missing.Name}' is missing");
        }
    }

    /// <summary>
    /// A number or a list gives no text, so it fails with the same message as a bad address.
    /// </summary>
    static Uri ReadAddress(JsonElement value) =>
        Uri.TryCreate(TextOf(value), UriKind.Absolute, out var address) && address is { Scheme: "http" or "https", UserInfo: "" }
            ? address
            : throw new BadEntryException("must be an http or https address without a user name");

    /// <summary>
    /// An absolute path ignores the file's folder. An empty text is refused, as it would otherwise
    /// mean that folder itself.
    /// </summary>
    static DirectoryInfo ReadFolder(JsonElement value, string beside) =>
        TextOf(value) is { Length: > 0 } path && Directory.Exists(Path.Combine(beside, path))
            ? new(Path.GetFullPath(path, beside))
            : throw new BadEntryException("must name a folder that exists");

    static Secret ReadSecret(JsonElement value)
    {
        if (TextOf(value) is { Length: > 0 } text) return new(text);
        // The kind is tested first because TryGetProperty throws on anything but an object. An
        // empty text also ends up here and is refused.
        if (value.ValueKind != JsonValueKind.Object || !value.TryGetProperty("env", out var entry) || TextOf(entry) is not { } variable)
        {
            throw new BadEntryException("""must be a text or { "env": "VARIABLE" }""");
        }

        // A variable that is set but empty counts as not set.
        return Environment.GetEnvironmentVariable(variable) is { Length: > 0 } secret
            ? new(secret)
            : throw new BadEntryException($"needs the environment variable {variable}, which is not set");
    }

    /// <summary>
    /// GetString would throw InvalidOperationException on a number, which Read doesn't catch.
    /// </summary>
    static string? TextOf(JsonElement value) => value.ValueKind == JsonValueKind.String ? value.GetString() : null;

    /// <summary>
    /// The order of the cases matters, as a BadEntryException is a JsonException too. The path
    /// "$.slack.url" is shown as 'slack.url', and line numbers count from 0, hence the 1 added. The
    /// last case drops a final full stop because Read adds its own.
    /// </summary>
    static string Describe(Exception exception) => exception switch
    {
        BadEntryException { Path: { } path } => $"'{path.TrimStart('$', '.')}' {exception.Message}",
        JsonException { Path: { } path } => $"'{path.TrimStart('$', '.')}' has a value that it can't take",
        JsonException { LineNumber: var line } => $"line {line + 1} is no valid JSON",
        FileNotFoundException or DirectoryNotFoundException => "there is no such file",
        _ => exception.Message.TrimEnd('.'),
    };

    /// <summary>
    /// As a JsonException without a path, it gets the entry's path from the serializer on its way
    /// out, which Describe then shows.
    /// </summary>
    sealed class BadEntryException(string message) : JsonException(message);

    sealed class Entry<T>(Func<JsonElement, T> read) : JsonConverter<T>
    {
        /// <summary>
        /// ParseValue consumes the whole value, nested objects included, as the serializer demands
        /// of a converter. A JSON null doesn't get here, since the serializer handles it for
        /// reference types.
        /// </summary>
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => read(JsonElement.ParseValue(ref reader));

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
