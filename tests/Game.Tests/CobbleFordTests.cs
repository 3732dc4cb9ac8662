using Kestova.Game.Economy;
using Kestova.Services;

namespace Kestova.Game.Tests;

public sealed class CobbleFordTests() : GameFixture(keepsData: true)
{
    [Fact]
    public void StartsSavesAndStartsOver()
    {
        CobbleFord.Start(Stage, new LocalCloudPlatform());
        Host.Wait(0.5);
        var village = Stage.Scenes.Current;
        Assert.Equal((100, 100, 100), (ProfileStorage.numCoins, ProfileStorage.numGems, ProfileStorage.numEnergy));
        CurrencyManager.instance.coinsSystem.AddCoins(5, EnumCurrencySourceType.GameField, EnumCurrencySource.GF_ItemSold);
        ProfileStorage.numLevels = 5;
        Stage.Application.Pause(true);
        Assert.Equal(5, Stage.Settings.GetInt("next_level"));

        Stage.Scenes.Load("Wait");
        Host.Wait(1.5);
        Assert.Equal(village?.Name, Stage.Scenes.Current?.Name);
        Assert.NotSame(village, Stage.Scenes.Current);
        Assert.Equal((105, 100), (ProfileStorage.numCoins, ProfileStorage.numGems));
        Assert.Empty(Errors);

        ProfileStorage.numLevels = 6;
        Stage.Application.Pause(false);
        Stage.Application.Pause(true);
        Restart(isKilled: true);
        Assert.Equal(6, ProfileStorage.numLevels);
    }
}
