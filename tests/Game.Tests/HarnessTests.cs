/*
 * Tests the test tools: that a game starts in the state its setup describes and resumes from the
 * disk, and that the fault check catches what the game merely logs.
 */
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

/// <summary>The tools that all other tests rely on.</summary>
public sealed class HarnessTests() : GameFixture(keepsData: true)
{
    [Fact]
    public void TheGameStartsWhereItIsToldAndGoesOnFromThere()
    {
        StartGame(new() { Level = 20, PlayerLevel = 7, OnBoard = true, Values = { ["gems_amount_initial"] = 5 } });
        Assert.Equal((20, 7), (GameState.CurrentLevel!.levelNum, CurrencyManager.instance.expSystem.CurrentLevelNum));
        Assert.Equal(5, FlexValues.GetLong("gems_amount_initial"));
        Assert.Equal(GameScreen.gameplay, GameScreensTranslator.CurrentGameScreen);

        // The 60 energy spent must come back while the player is away, so 100 shows that StayAway
        // moves the game's clock.
        CurrencyManager.instance.energySystem.SpendEnergy(60, default, default, default);
        Host.GoToVillage();
        Host.StayAway(TimeSpan.FromHours(10));
        Assert.Equal(100, ProfileStorage.numEnergy);

        Restart();
        // No setup is given, so level 20 can only come from the disk.
        StartGame();
        Assert.Equal(20, GameState.CurrentLevel!.levelNum);
    }

    [Fact]
    public void WhatTheGameOnlyLogsIsAFault()
    {
        string[] provoked = ["no such error", "no such picture", "no_such_text", "no_such_key"];
        ExpectFaults(provoked);
        LoadGame();
        // A second collector beside the fixture's own. The fixture is told to expect the four
        // faults, while this one isn't and has to report them.
        using var faults = new Faults();
        faults.Expect("never logged");

        Log.Warning("harmless");
        Log.Error(provoked[0]);
        _ = Stage.Pictures[provoked[1]];
        MergeLocalization.GetLocalization(provoked[2]);
        FlexValues.GetBool(provoked[3], true);

        var found = faults.Check();
        // Four unexpected faults and one expected text that never came. The warning isn't counted.
        Assert.Equal(5, found.Length);
        Assert.All(found.Zip([.. provoked, "never logged"]), static pair => Assert.Contains(pair.Second, pair.First));
    }
}
