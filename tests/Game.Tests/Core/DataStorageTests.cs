namespace Kestova.Game.Tests;

public sealed class DataStorageTests : GameFixture
{
    [Fact]
    public void WritesAtMostOnceInAWhile()
    {
        DataStorage.SetInt("coins", 7, false);
        Host.Frames(120);
        DataStorage.Save(false);
        Assert.False(Stage.Settings.Has("coins"));
        Assert.Equal(7, DataStorage.GetInt("coins", false, 0));

        Host.Frames();
        DataStorage.Save(false);
        Assert.Equal(7, Stage.Settings.GetInt("coins"));
    }
}
