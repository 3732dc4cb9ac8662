namespace Kestova.Game.Board;

/// <summary>The features that can show a widget above the board, each on the fields that <see cref="WidgetsConfig"/> has for it.</summary>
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
