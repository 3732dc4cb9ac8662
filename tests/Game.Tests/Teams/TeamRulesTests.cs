/*
 * Checks two rules by table: which result a name or a message gets, and which required level comes
 * next when a team's level is stepped. Validate needs the word list, so LoadGame has to run before
 * it.
 */
using Kestova.Game.Teams;
using static Kestova.Game.Teams.InputTextValidator.Result;

namespace Kestova.Game.Tests;

public sealed class TeamRulesTests : GameFixture
{
    [Fact]
    public void TextsAreRefusedForTheFirstRuleThatTheyBreak()
    {
        // Words match whole and in any case: "Old MUD." is refused, "Muddy" is not. The dot in
        // "a.b" is a plain character, so "axb" passes.
        LoadGame(new() { Values = { ["offensive_list"] = """["mud", "a.b"]""" } });
        (string Text, bool IsName, InputTextValidator.Result Expected)[] cases =
        [
            ("Al", true, TooShort),
            ("Fifteen letters", true, Valid),
            ("Sixteen letters!", true, TooLong),
            ("Zoé Иван 김민준", true, Valid),
            ("𠮷田ルーシー", true, Valid),
            ("مُحَمَّد ٧", true, Valid),
            ("\u0301Zoe", true, DisallowedSymbols),
            ("Zoe\u202Enna", true, DisallowedSymbols),
            ("Zoe 🦔", true, DisallowedSymbols),
            ("<b>Zoe", true, DisallowedSymbols),
            ("   ", true, DisallowedSymbols),
            ("Old MUD.", true, DisallowedWords),
            ("Muddy axb", true, Valid),
            ("こんにちは 🦔\n2\n3", false, Valid),
            ("1\n2\n3\n4", false, TooLong),
            ("(mud)", false, DisallowedWords),
        ];

        // Lengths 3 to 15 and at most 3 lines are allowed, so 15 letters pass and 16 don't.
        Assert.All(cases, one => Assert.Equal(one.Expected, InputTextValidator.Validate(one.Text, one.IsName, true, 3, 15, 3)));
    }

    /// <summary>
    /// From 30, a step up stops at the player's 37; from 37 it would start over at 15.
    /// </summary>
    [Theory]
    [InlineData(0, true, 7, 7)]
    [InlineData(30, true, 37, 37)]
    [InlineData(40, true, 15, 15)]
    [InlineData(25, false, 37, 20)]
    [InlineData(20, false, 37, 10)]
    [InlineData(0, false, 37, 0)]
    public void TheRequiredLevelStepsByTensUpToThePlayersOwn(int level, bool increase, int playerLevel, int expected) =>
        Assert.Equal(expected, TeamTerms.StepLevel(level, increase, playerLevel));
}
