/*
 * Pairs the limits of a text with the alerts for breaking them. Check hands a rule's limits to
 * InputTextValidator, and AlertFor turns a failed result into an alert. It answers with the length
 * alert for every result but the two it names, so callers must rule out success first.
 */
using Kestova.Game.Ui;

namespace Kestova.Game.Teams;

/// <summary>What one kind of text may hold, and the alerts that refuse it.</summary>
sealed record TextRule(bool ChecksSymbols, int Min, int Max, AlertType Length, AlertType Symbols, AlertType Words, int Lines = 1)
{
    public static readonly TextRule UserName = new(
        true, 3, 15, AlertType.socialUserNameLenghtError, AlertType.socialUserNameSymbolsError, AlertType.socialUserNameWordsError);

    public static readonly TextRule TeamName = new(
        true, 3, 15, AlertType.socialTeamNameLengthError, AlertType.socialTeamNameSymbolsError, AlertType.socialTeamNameWordsError);

    public static readonly TextRule Description = new(
        false, 0, 90, AlertType.socialTeamDescriptionLengthError, AlertType.socialTeamDescriptionSymbolsError,
        AlertType.socialTeamDescriptionWordsError);

    /// <summary>
    /// An empty description passes the rule above, but here two characters are too few. The copy
    /// needs Description to be set already, so it must stay below it.
    /// </summary>
    public static readonly TextRule EditedDescription = Description with { Min = 3 };

    public static readonly TextRule ChatMessage = new(
        false, 1, 500, AlertType.socialChatMessageLengthError, AlertType.socialChatMessageSymbolsError,
        AlertType.socialChatMessageWordsError, Lines: 3);

    public InputTextValidator.Result Check(string text) => InputTextValidator.Validate(text, ChecksSymbols, true, Min, Max, Lines);

    /// <summary>What tells the player why a text was refused.</summary>
    public AlertType AlertFor(InputTextValidator.Result failure) => failure switch
    {
        InputTextValidator.Result.DisallowedSymbols => Symbols,
        InputTextValidator.Result.DisallowedWords => Words,
        _ => Length,
    };
}
