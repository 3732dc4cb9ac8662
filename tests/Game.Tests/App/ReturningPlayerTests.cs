using Kestova.Game.App;
using Kestova.Game.Config;

namespace Kestova.Game.Tests;

public sealed class ReturningPlayerTests() : GameFixture(keepsData: true)
{
    [Theory]
    [InlineData(false, "The one before it is back: level 1", 3)]
    [InlineData(true, "couldn't be restored", 0)]
    public void ADamagedSaveIsExplainedBeforeTheGameGoesOn(bool isBackupDamagedToo, string words, int itemsLeft)
    {
        StartGame();
        ProfileStorage.claimedRewardItems = 3;
        DataStorage.Save(true);
        Stage.Settings.Save();
        Stage.Settings.SetInt("newer", 1);
        Stage.Settings.Save();
        var save = Path.Combine(Stage.Folders.Data, "settings.txt");
        File.WriteAllText(save, "junk");
        if (isBackupDamagedToo) File.WriteAllText(save + ".previous", "junk");
        Restart(isKilled: true);

        CobbleFord.Start(Stage, new());
        Host.Wait(3);
        var notice = LoadingScreenPlayerID.instance!.Node.Find("Damaged save")!;
        Assert.Contains(notice.AllBelow<Label>(), label => label.Text.Contains(words, StringComparison.Ordinal));
        notice.GetBelow<Button>()!.Click();
        Host.WaitForGame();

        Assert.Equal(itemsLeft, ProfileStorage.claimedRewardItems);
        Assert.All(Errors, static error => Assert.Contains("is damaged", error, StringComparison.Ordinal));
    }

    [Fact]
    public void TheExampleThatSwitchesEverythingOnStartsTheGame()
    {
        CobbleFord.Start(Stage, GameSetup.EverythingOn);
        Host.WaitForGame();
        Assert.Equal(1000, FlexValues.GetLong("gems_amount_initial"));
        Assert.Empty(Errors);
    }
}
