/*
 * Writes a services.json into the data folder and has SettingsFile read it into the private
 * records below, whose properties decide which entries are known. A good file yields typed values.
 * A bad one must raise an InvalidDataException whose message is a single line that names the entry
 * and does not repeat the secret.
 */
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class SettingsFileTests : GameFixture
{
    /// <summary>
    /// The name hides System.IO.File within this class, so calls to that are written out in full.
    /// </summary>
    string File => Path.Combine(Stage.Folders.Data, "services.json");

    [Fact]
    public void ReadsAddressesFoldersAndSecrets()
    {
        // The file holds only the name of the variable, so the variable must be set before the
        // file is read.
        Environment.SetEnvironmentVariable("COBBLE_FORD_TEST_KEY", "sesame");
        // The comma after the last entry and the comment are accepted. The folder "." comes out as
        // the one that holds the file.
        System.IO.File.WriteAllText(File, """
            { "server": { "address": "https://example.org/a", "key": { "env": "COBBLE_FORD_TEST_KEY" }, "folder": "." }, } // A comment.
            """);
        var server = SettingsFile.Read<Sections>(File).Server!;
        Assert.Equal(("example.org", "sesame", Stage.Folders.Data), (server.Address.Host, server.Key?.Value, server.Folder?.FullName));
        // A record prints its properties, so the secret has to hide its own value.
        Assert.DoesNotContain("sesame", server.ToString(), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("""{"sever":{}}""", "'sever' is unknown")]
    [InlineData("""{"server":{"address":"http://a","kye":"sesame"}}""", "'server.kye' is unknown")]
    [InlineData("""{"server":{}}""", "'server.address' is missing")]
    [InlineData("""{"server":{"address":null}}""", "'server.address' has a value")]
    [InlineData("""{"server":{"address":"http://a","address":"http://b"}}""", "'server.address' stands twice")]
    [InlineData("""{"server":{"address":"file:///etc/passwd"}}""", "'server.address' must be an http")]
    [InlineData("""{"server":{"address":"http://me:sesame@a"}}""", "'server.address' must be an http")]
    [InlineData("""{"server":{"address":"http://a","port":"sesame"}}""", "'server.port' has a value")]
    [InlineData("""{"server":{"address":"http://a","folder":"nowhere"}}""", "'server.folder' must name a folder")]
    [InlineData("""{"server":{"address":"http://a","key":{"env":"COBBLE_FORD_UNSET"}}}""", "'server.key' needs the environment variable")]
    [InlineData("{\n\"server\": sesame", "line 2")]
    [InlineData("null", "one JSON object")]
    [InlineData(null, "no such file")]
    public void ABadFileIsRefusedInOneLineThatNamesTheEntry(string? text, string expected)
    {
        // Without a text no file is written, which is the case of the missing file.
        if (text is not null) System.IO.File.WriteAllText(File, text);
        var message = Assert.Throws<InvalidDataException>(() => SettingsFile.Read<Sections>(File)).Message;
        Assert.Contains(expected, message, StringComparison.Ordinal);
        // "sesame" stands for a secret that was put in the wrong place, such as under a misspelt
        // key or as a port.
        Assert.DoesNotMatch("\n|sesame", message);
    }

    sealed record Sections
    {
        public ServerSection? Server { get; init; }
    }

    sealed record ServerSection
    {
        /// <summary>
        /// Being required, this entry is reported when it is missing. The others may be left out.
        /// </summary>
        public required Uri Address { get; init; }

        public Secret? Key { get; init; }

        public DirectoryInfo? Folder { get; init; }

        public int Port { get; init; }
    }
}
