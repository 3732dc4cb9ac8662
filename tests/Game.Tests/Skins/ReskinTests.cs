/*
 * Checks which picture a view wears after a remote reskin configuration arrives. A Halloween entry
 * is sent first, the controller is created, and the entries under test then replace that
 * configuration. Three ReskinUI objects try their skins on one picture, whose Override is read two
 * frames later.
 */
using Kestova.Game.Skins;

namespace Kestova.Game.Tests;

public sealed class ReskinTests : ContentFixture
{
    /// <summary>
    /// Numbers work like names, so "3" and "1" mean LuckyWheel and Halloween, while a name in the
    /// wrong case matches nothing. In the last row null and {} are skipped, and the later of two
    /// entries for one place wins.
    /// </summary>
    [Theory]
    [InlineData("""{"skinLocation":"LuckyWheel","skinID":"Christmas"}""", "🎄")]
    [InlineData("""{"skinLocation":"3","skinID":"1"}""", "🎃")]
    [InlineData("""{"skinLocation":"LuckyWheel","skinID":"christmas"}""", null)]
    [InlineData("""{"skinLocation":"LuckyWheel","skinID":"None"}""", null)]
    [InlineData("""{"skinLocation":"WidgetZone","skinID":"Christmas"}""", null)]
    [InlineData("""null,{},{"skinLocation":"LuckyWheel","skinID":"Christmas"},{"skinLocation":"LuckyWheel","skinID":"Halloween"}""", "🎃")]
    public void AViewWearsOnlyTheSkinOfItsPlace(string entries, string? expected)
    {
        Remote.Send(("ui_reskin_config", """[{"skinLocation":"LuckyWheel","skinID":"Halloween"}]"""));
        _ = new UIReskinConfigController();
        Remote.Send(("ui_reskin_config", $"[{entries}]"));

        var picture = new Picture("🎡");
        _ = new Node("Wheel") { picture };
        Try(SkinID.Halloween, new(picture) { localSprite = Stage.Pictures["🎃"] });
        // With both sprites set, the remote one is expected to win, hence the tree and not the
        // present.
        Try(SkinID.Christmas, new(picture) { localSprite = Stage.Pictures["🎁"], remoteSprite = new("🎄") });
        Try(SkinID.None, new(picture) { localSprite = Stage.Pictures["🎁"] });
        Host.Frames(2);
        Assert.Equal(expected, picture.Override?.Name);

        static void Try(SkinID skin, ReskinImage image) => new ReskinUI(SkinLocation.LuckyWheel, skin) { reskinImages = [image] }.TryApplyReskin();
    }
}
