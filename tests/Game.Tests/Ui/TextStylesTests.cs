/*
 * Checks how labels get their look from remote style records, from the named styles in the game,
 * and how an image swaps its sprite. The remote cases go through Show, which sends the pool and
 * the map, initialises the manager and only then puts a label on the stage. The style it returns
 * is compared with the label's own style, changed only where the record gives a value. The last
 * two tests call Label and RemoteImage directly.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

public sealed class TextStylesTests : ContentFixture
{
    /// <summary>
    /// The black shadow is in none of the remote records, so it has to survive when one is applied.
    /// </summary>
    static readonly TextStyle own = Theme.Title with { Shadow = "black" };

    /// <summary>
    /// With two records for one id the later one wins (60, then 70), and a record with a null id
    /// between them doesn't stop the reading. In the last case the three unreadable colours cost
    /// one error each, and the readable c_g2 gives no bottom colour because its c_g1 is unusable.
    /// </summary>
    [Theory]
    [InlineData("""{"id":"a","s":60,"c_face":"#102030","c_out1":"#FF0000","c_out2":"#00FF0080"}""", 60, "#102030", null, "#FF0000", "#00FF0080")]
    [InlineData("""{"id":"a","c_face":"#FF0000","c_g1":"#FFFFFF","c_g2":"#00000080"}""", 88, "#FF0000", "#00000080", "#FFF0", "#FFF0")]
    [InlineData("""{"id":"a","c_g1":"#FF0000"}""", 88, "#FFFFFF", null, "#FFF0", "#FFF0")]
    [InlineData("""{"id":"a","s":60},{"id":"b","s":50},{"id":"a","s":70}""", 70, "#FFFFFF", null, "#FFF0", "#FFF0")]
    [InlineData("""{"id":"a","s":60},{"id":null},{"id":"a","s":70}""", 70, "#FFFFFF", null, "#FFF0", "#FFF0")]
    [InlineData("""{"id":"a","c_face":"reddish","c_out1":"#12","c_g1":"?","c_g2":"#FFFFFF"}""", 88, "#FFFFFF", null, "#FFF0", "#FFF0", 3)]
    public void RemoteValuesDressAText(string pool, float size, string color, string? foot, string outline, string second, int errors = 0)
    {
        var style = Show($"[{pool}]", """{"title":"a"}""");
        var expected = own with
        {
            Size = size,
            Color = color,
            BottomColor = foot is null ? (Color?)null : foot,
            Outline = outline,
            SecondOutline = second,
        };
        Assert.Equal(expected, style);
        Assert.Equal(errors, Errors.Count());
    }

    [Theory]
    [InlineData("""[{"id":"a","s":60}]""", """{"other":"a"}""", 1)]
    [InlineData("""[{"id":"a","s":60}]""", "{}", 0)]
    [InlineData("""[{"id":"a","s":60}]""", """{"title":"b"}""", 1)]
    [InlineData("""[{"id":"a","s":60}]""", """{"title":null}""", 1)]
    [InlineData("""[{"id":"a","s":60}]""", null, 1)]
    [InlineData(null, """{"title":"a"}""", 2)]
    public void ATextWithoutARemoteStyleKeepsItsOwn(string? pool, string? map, int warnings)
    {
        // A null argument leaves that record unsent. An empty map is no reason for a warning,
        // while a title without a usable style is.
        Assert.Equal(own, Show(pool, map));
        Assert.Equal(warnings, Warnings.Count());
        Assert.Empty(Errors);
    }

    [Fact]
    public void DataNamesTheStylesThatComeWithTheGame()
    {
        var label = new Label(own, "Feast");
        label.ApplyStyleForSingleStyleText("");
        Assert.Empty(Errors);
        label.ApplyStyleForSingleStyleText("nobody's");
        // One known name isn't enough: the unknown second one leaves the whole style as it was and
        // logs the second error.
        label.ApplyStyleForDoubleFonts("gold", "nobody's");
        Assert.Equal((own, 2), (label.Style, Errors.Count(static line => line.Contains("Font Style for parent not found! id:nobody's"))));

        // The spaces must not matter. If the name weren't found, the label would keep its own
        // style, and the last assertion would compare with the wrong outline.
        label.ApplyStyleForSingleStyleText(" cream ");
        var cream = label.Style;
        label.ApplyStyleForSingleStyleText("gold");
        Assert.NotEqual(cream, label.Style);
        var gold = label.Style;
        label.ApplyStyleForDoubleFonts("gold", "cream");
        // The first name gives the whole style, the second only its outline, which becomes the
        // second outline.
        Assert.Equal(gold with { SecondOutline = cream.Outline }, label.Style);
    }

    [Fact]
    public void ARemoteImageKeepsItsPictureUntilAnotherIsThere()
    {
        var image = new RemoteImage(new RemoteSprite("🍞"));
        Stage.Root.Add(new Node("Image") { image });
        var picture = image.Node.Get<Picture>()!;
        Assert.Equal("🍞", picture.Sprite?.Name);
        image.StartLoading(new("nowhere"), static _ => Assert.Fail("There is no such picture."));
        Assert.Equal("🍞", picture.Sprite?.Name);
        Sprite? loaded = null;
        image.StartLoading(new("🌻"), sprite => loaded = sprite);
        // No frame passes after the call, so a sprite that can be found is in place, and handed to
        // the callback, when StartLoading returns.
        Assert.Equal(("🌻", loaded), (picture.Sprite?.Name, picture.Sprite));
    }

    TextStyle Show(string? pool, string? map)
    {
        if (pool is not null) Remote.Send(("text_style_pool", pool));
        if (map is not null) Remote.Send(("text_style_map", map));
        // The records have to be sent before this, and the label added after it, for the text to
        // find its style.
        StylizedTextManager.Init();
        var label = new Label(own, "Feast");
        Stage.Root.Add(new Node("Text") { label, new StylizedText(label, "title") });
        return label.Style;
    }
}
