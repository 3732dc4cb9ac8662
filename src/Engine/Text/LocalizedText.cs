namespace Kestova.Engine;

/// <summary>A label's text: either a literal or a lookup that is repeated whenever the language changes.</summary>
public readonly struct LocalizedText
{
    readonly string? text;
    readonly Func<string>? find;

    public LocalizedText(Func<string> find) => this.find = find;

    LocalizedText(string? text) => this.text = text;

    public static implicit operator LocalizedText(string? text) => new(text);

    public override string ToString() => find?.Invoke() ?? text ?? "";
}
