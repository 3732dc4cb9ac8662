namespace Kestova.Game.Board;

/// <summary>The features that can show a widget above the board.</summary>
public enum WidgetType
{
    unknown,
    dailyChallenge,
    luckyWheel,
    mergeTreasures,
    workshopExternal,
    sidejob,
    piggyBank,
    workshopLeaderboard,
}
