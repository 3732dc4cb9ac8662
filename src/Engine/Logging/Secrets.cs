using System.Text.RegularExpressions;

namespace Kestova.Engine;

/// <summary>
/// Masks credentials and personal data in log lines, since players share their logs and a line may quote a server reply, a URL
/// or an exception.
/// </summary>
public static partial class Secrets
{
    const string Stars = "***";

    /// <summary>Masks tokens, keys, passwords and email addresses with asterisks.</summary>
    public static string Hide(string text) => Pattern().Replace(text, "$1" + Stars);

    [GeneratedRegex("""
        # The rest of a header that lets somebody in
        ( (?: authorization | cookie ) \s* [:=] \s* ) [^\r\n"']+

        # A value with a name that gives it away. The event's own tokens are a currency.
        | (?<1> (?: passw(?:or)?d | passphrase | secret | credential | authorization | cookie | (?<! event[_\ ]? ) token (?! s\b )
            | (?: api | app | access | auth | client | dev | encryption | http | license | private | sdk | server | session | signing ) [_\-\ ]? key )
            [\w\-]{0,30} \\{0,9} ["']? \s{0,9} [:=] \s* )
          (?: " (?: [^"\\] | \\. )* "? | ' [^']* '? | \\+" (?: (?! \\+" ) . )* (?: \\+" )? | [^\s&"'}]+ )
        | (?<1> \b bearer \s+ ) [^\s"',]+

        # Who asks, in front of the host in an address
        | (?<1> :// ) [^/\s@]+ (?= @ )

        # A mail address
        | (?<! [\w.+\-] ) [\w.+\-]+ (?: @ | %40 ) [\w\-]+ (?: \. [\w\-]+ )+

        # A signed token
        | \b eyJ [\w\-]+ (?: \. [\w\-]* )+

        # A long jumble of letters and digits, or a long hexadecimal number
        | (?<! [\w+=\-] ) (?-i: (?= [\w+=\-]* \d ) (?= [\w+=\-]* [a-z] ) (?= [\w+=\-]* [A-Z] ) ) [\w+=\-]{32,}
        | \b [0-9a-f]{40,} \b
        """, RegexOptions.IgnoreCase | RegexOptions.IgnorePatternWhitespace | RegexOptions.CultureInvariant)]
    private static partial Regex Pattern();
}
