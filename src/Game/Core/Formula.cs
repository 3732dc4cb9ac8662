using System.Text.RegularExpressions;
using NCalc;

namespace Kestova.Game.Core;

/// <summary>
/// Evaluates the conditions in remote values: numbers, true and false, arithmetic, comparisons, logic and parentheses.
/// The text comes from outside, so nothing else reaches the evaluator, and its length and depth are bounded.
/// </summary>
public static partial class Formula
{
    const int MaxLength = 1000, MaxDepth = 8;

    /// <exception cref="FormatException">The text is no such formula, or its result is neither true nor false.</exception>
    public static bool IsTrue(string text)
    {
        // The evaluator takes about 50 ms to load, which the plainest rules can do without.
        if (bool.TryParse(text, out var constant)) return constant;
        if (text.Length > MaxLength || DepthOf(text) > MaxDepth) throw new FormatException("The formula is too long or too deeply nested.");
        if (!Vocabulary().IsMatch(text) || CostlyOperator().IsMatch(text))
        {
            throw new FormatException($"The formula '{text}' holds more than numbers and operators.");
        }
        return Evaluate(text);
    }

    static bool Evaluate(string text)
    {
        try
        {
            return (bool)new Expression(text, ExpressionOptions.NoCache).Evaluate()!;
        }
        catch (Exception exception)
        {
            throw new FormatException($"The formula '{text}' gives neither true nor false: {exception.Message}", exception);
        }
    }

    static int DepthOf(string text)
    {
        var (depth, deepest) = (0, 0);
        foreach (var sign in text) deepest = Math.Max(deepest, depth += sign switch { '(' => 1, ')' => -1, _ => 0 });
        return deepest;
    }

    [GeneratedRegex(@"^([\s0-9.+\-*/%()<>=!&|]|true|false|and|or|not)*$", RegexOptions.IgnoreCase)]
    private static partial Regex Vocabulary();

    /// <summary>Factorials and powers, which can keep the evaluator busy for minutes.</summary>
    [GeneratedRegex(@"[0-9.)]\s*!(?!=)|\*\*")]
    private static partial Regex CostlyOperator();
}
