/*
 * Draws pictures by name from a content folder that the constructor fills with drawings and JSON
 * recipes, some of them broken on purpose. Show starts a host on that folder and adds a Picture
 * with the wanted name, then the tests check the drawn area or the log. Every test writes its own
 * folder and listens to the shared log until Dispose.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace Kestova.Engine.Tests;

public sealed class RecipeTests : IDisposable
{
    readonly string content = Directory.CreateTempSubdirectory().FullName;

    /// <summary>Other tests write to the log at the same time.</summary>
    readonly ConcurrentQueue<string> log = [];

    public RecipeTests()
    {
        Log.Written += Note;
        // Write also creates the pictures folder, which DrawRed needs and doesn't create, so this
        // call has to come first. Recipes say .svg where the file on disk ends in .skp.
        Write("broken.skp", "not a drawing");
        DrawRed(Path.Combine(content, "pictures", "red.skp"));
        // The JSON breaks off in the middle, so the recipe "lost" can't be read.
        Write("spoilt.json", "{ \"lost\": ");
        Write("good.json", """
            {
              "corner": { "width": 100, "height": 100, "layers": [{ "art": "red.svg", "size": 0.5, "x": 0.25, "y": 0.25 }] },
              "turned": { "width": 100, "height": 100, "layers": [{ "art": "corner", "turn": 90, "tint": "grey" }] },
              "blind": { "layers": [{ "art": "broken.svg" }] },
              "endless": { "layers": [{ "art": "endless" }, { "art": "endless" }] },
              "hollow": { "layers": [{ "art": "nothing like this" }] },
              "flat": { "height": 0, "layers": [{ "art": "red.svg" }] },
              "wordy": { "width": "wide", "layers": [] },
              "misspelt": { "hight": 100, "layers": [{ "art": "red.svg" }] },
              "bare": null
            }
            """);
    }

    [Fact]
    public void PutsLayersWhereTheRecipeSays()
    {
        using var host = Show("corner");
        // The layer is half as large as the picture and moved by a quarter to the right and up
        // from the centre. It thus fills the upper right quarter, which is 200 to 400 across and 0
        // to 200 down.
        Assert.Equal(new SKRectI(200, 0, 400, 200), host.TakeScreenshot().DrawnArea());
    }

    [Fact]
    public void BuildsOnOtherRecipes()
    {
        using var host = Show("turned");
        var shot = host.TakeScreenshot();
        // A turn of 90 goes anticlockwise and takes the red square from the upper right to the
        // upper left. The grey tint halves its red to 128.
        Assert.Equal(new SKRectI(0, 0, 200, 200), shot.DrawnArea());
        Assert.Equal(new SKColor(128, 0, 0), shot.GetPixel(100, 100));
    }

    /// <summary>
    /// In order: a file that is no drawing, a recipe that contains itself, an unknown layer, no
    /// height, text for a number, an unknown property, null, unreadable JSON, a missing file and an
    /// empty name.
    /// </summary>
    [Theory]
    [InlineData("blind")]
    [InlineData("endless")]
    [InlineData("hollow")]
    [InlineData("flat")]
    [InlineData("wordy")]
    [InlineData("misspelt")]
    [InlineData("bare")]
    [InlineData("lost")]
    [InlineData("missing.svg")]
    [InlineData("")]
    public void ShowsAPlaceholderForWhatCannotBeDrawnAndSaysSo(string name)
    {
        using var host = Show(name);
        Assert.True(host.TakeScreenshot().DrawnArea().Width > 300);
        // Lines of other tests may be in the queue too, so this looks for the quoted name and
        // doesn't count lines.
        Assert.Contains(log, line => line.Contains($"'{name}'"));
    }

    [Fact]
    public void OpensPicturesFromOtherFiles()
    {
        var file = Path.Combine(content, "downloaded.png");
        using var host = Show("corner");
        host.SavePicture(file);
        // The saved file holds the whole screen, so showing it across the same screen must give
        // the same area again.
        host.Stage.Root.Find("Screen")!.Get<Picture>()!.Sprite = Texture.FromImageFile(File.ReadAllBytes(file))!.ToSprite("downloaded");
        Assert.Equal(new SKRectI(200, 0, 400, 200), host.TakeScreenshot().DrawnArea());

        // Bytes that are no image give null and no exception.
        Assert.Null(Texture.FromImageFile([.. "Not found"u8]));
    }

    /// <summary>Writes the file that the build would make from an SVG with a red square.</summary>
    static void DrawRed(string file)
    {
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(new(0, 0, 10, 10)).DrawColor(SKColors.Red);
        using var drawing = recorder.EndRecording();
        using var data = drawing.Serialize();
        File.WriteAllBytes(file, data.ToArray());
    }

    HeadlessHost Show(string name)
    {
        var host = Screenshots.Show(new Node("Screen", Layout.Fill()), content);
        host.Stage.Root.Find("Screen")!.Add(new Picture(name));
        return host;
    }

    void Write(string file, string text) =>
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(content, "pictures")).FullName, file), text);

    void Note(LogLine line) => log.Enqueue(line.Text);

    public void Dispose()
    {
        // The event is static and would otherwise keep calling this instance after its test.
        Log.Written -= Note;
        Folders.Delete(content);
    }
}
