/*
 * Checks how a board is identified and how its shape and contents are read from text. A FieldGroup
 * names the board, a LevelLayout tells which cells exist, and a RemoteFieldLevel holds a whole
 * written field. The last is checked with Validate, completed with TryFixField where it can be,
 * and then turned into field data or a level object.
 */
using Kestova.Game.Board;

namespace Kestova.Game.Tests;

public sealed class FieldTests : ContentFixture
{
    [Fact]
    public void ABoardsNameEndsTheKeysOfItsSaves()
    {
        FieldGroup[] groups =
        [
            FieldGroup.CreateCommon(),
            FieldGroup.CreateSeasons(2),
            FieldGroup.CreateSidejob(SideJobsTypes.sidejobEaster),
            FieldGroup.CreateWorkshop(12),
        ];
        // The first digit is the type and the rest is the subtype, so 310 is subtype 10 of type 3.
        Assert.Equal("10 22 310 412", string.Join(' ', groups));

        var balanced = new FieldGroup(FieldGroup.FIELD_TYPE_SEASONS, 2, "hard");
        // The == operator leaves the balance out while Equals compares it, so a set keeps both
        // groups although == calls them the same.
        Assert.True(balanced == groups[1]);
        Assert.False(balanced.Equals(groups[1]));
        Assert.Equal(2, new HashSet<FieldGroup> { balanced, groups[1] }.Count);
    }

    /// <summary>
    /// A season that is no number quietly becomes 0, whereas an unknown side job also becomes 0 but
    /// is reported. Type names depend on case: "Seasons" is unknown and gives type 0.
    /// </summary>
    [Theory]
    [InlineData("common", "0", "10", null)]
    [InlineData("seasons", "1", "21", null)]
    [InlineData("seasons", "x", "20", null)]
    [InlineData("sidejobs", "sidejobValentine", "38", null)]
    [InlineData("sidejobs", "sidejobWalk", "30", "Failed to parse sidejob subtype from string sidejobWalk")]
    [InlineData("Seasons", "1", "00", "Unknown field type Seasons")]
    public void ABoardIsReadFromWords(string type, string subtype, string name, string? error)
    {
        var group = new FieldGroup(new RemoteFieldGroupData(type, subtype, "easy"), "");
        Assert.Equal(name, group.ToString());
        Assert.Equal(error is null ? "easy" : group.fieldBalance, group.fieldBalance);
        if (error is null) Assert.Empty(Errors);
        else Assert.Contains(error, Assert.Single(Errors));
        // The words must come back from the group unchanged. The season "x" is left out, as it was
        // read as 0 and cannot return.
        if (error is null && subtype != "x") Assert.Equal(new(type, subtype, "easy"), new RemoteFieldGroupData(group));
    }

    /// <summary>
    /// Ten episodes are counted to a season, so 29 falls into season 2. The place within the season
    /// is not guessed and stays -1.
    /// </summary>
    [Theory]
    [InlineData(9, 0)]
    [InlineData(10, 1)]
    [InlineData(29, 2)]
    [InlineData(35, 3)]
    public void TheSeasonOfAnEpisodeToComeIsGuessed(int episode, int season)
    {
        Assert.Equal(season, FieldGroup.GetSeasonByEpisode(episode));
        Assert.Equal(-1, FieldGroup.GetEpisodeIndexInSeason(episode));
    }

    [Fact]
    public void ALayoutComesBackFromItsText()
    {
        var layout = new LevelLayout("3;2;110111");
        Assert.Equal((3, 2), (layout.width, layout.height));
        // The digits run row by row: the third one, a 0, is the cell at (2, 0). Cells outside the
        // board are not solid, on either side.
        Assert.Equal([true, false, false, false], [layout.IsSolid(1, 0), layout.IsSolid(2, 0), layout.IsSolid(-1, 0), layout.IsSolid(3, 1)]);
        Assert.Equal("3;2;110111", layout.ToString());
        Assert.Equal("2;1;10", new FieldData { size = new() { x = 2, y = 1 }, tiles = [null, new() { isHole = true }] }.GetLayout().ToString());
        Assert.Throws<ParsingException>(static () => new LevelLayout("3;2;11"));
    }

    [Fact]
    public void AWrittenFieldIsUsedAsItIsOrWithItsMissingVariants()
    {
        // Cells are written column by column, here three columns of two, while the layout text and
        // the tiles go row by row. The hole at the top of the second column is therefore the
        // second digit of 101111, and the locked tb3 is tile 5, the last one.
        var field = Read("""["vg1","empty"],["hole",""],["vg2","Locked tb3"]""");
        Assert.False(field.Validate(Pack, out var error));
        Assert.Equal("Item not found: Locked tb3", error);
        // The locked variant of tb3 is missing until this call supplies it, so the same field
        // passes Validate only afterwards.
        Assert.True(field.TryFixField(Pack, out _));
        Assert.True(field.Validate(Pack, out error), error);

        var data = field.GetFieldData(Pack)!;
        Assert.Equal("3;2;101111", data.GetLayout().ToString());
        var tile = data.tiles[5]!.itemTileData!;
        Assert.Equal(("tb3", true, false), (tile.itemCode, tile.isLocked, tile.isBoxed));
        Assert.Equal("Locked tb3", field.GetLevelObject(Pack)!.tiles[5].item!.GetItemCodeWithExtraParams());
        Assert.Equal(FieldGroup.CreateSeasons(1), data.fieldGroup);
    }

    [Theory]
    [InlineData("""["vg1"],["Boxed nothing"]""", "Item not found or failed to create: Boxed nothing")]
    [InlineData("""["hole"],["hole"]""", "Non-Hole Cell")]
    [InlineData("""["vg1","vg1"],["vg1"]""", "cellsData has columns of different lengths")]
    public void AFieldThatCantBePlayedOnIsRefused(string cells, string error)
    {
        AllowFaults("Item object not found: nothing");
        var field = Read(cells);
        Assert.False(field.Validate(Pack, out _));
        // None of these can be completed: the item is unknown, there is no cell to stand on, or
        // the columns differ in length.
        Assert.False(field.TryFixField(Pack, out var found));
        Assert.Equal(error, found);
    }

    static RemoteFieldLevel Read(string cells) => JsonUtil.Deserialize<RemoteFieldLevel>(
        $$"""{"fieldGroup":{"type":"seasons","subtype":"1","balance":"None"},"cellsData":[{{cells}}]}""", JsonUtil.SerializerMode.Default)!;
}
