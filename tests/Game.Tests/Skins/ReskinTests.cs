using Kestova.Game.Skins;

namespace Kestova.Game.Tests;

public sealed class ReskinTests : ContentFixture
{
    [Theory]
    [InlineData("""{"skinLocation":"LuckyWheel","skinID":"Christmas"}""", "🎄")]
    [InlineData("""{"skinLocation":"3","skinID":"1"}""", "🎃")]
    [InlineData("""{"skinLocation":"LuckyWheel","skinID":"christmas"}""", null)]
    [InlineData("""{"skinLocation":"LuckyWheel","skinID":"None"}""", null)]
    [InlineData("""{"skinLocation":"WidgetZone","skinID":"Christmas"}""", null)]
    [InlineData("""null,{},{"skinLocation":"LuckyWheel","skinID":"Christmas"},{"skinLocation":"LuckyWheel","skinID":"Halloween"}""", "🎃")]
    public void APlaceWearsOnlyItsOwnSkin(string entries, string? expected)
    {
        Remote.Send(("ui_reskin_config", """[{"skinLocation":"LuckyWheel","skinID":"Halloween"}]"""));
        _ = new UIReskinConfigController();
        Remote.Send(("ui_reskin_config", $"[{entries}]"));
        Assert.Equal(expected, SkinsFeature.OrnamentOf(UIReskinConfigController.GetSkinForLocation(SkinLocation.LuckyWheel)));
    }
}
