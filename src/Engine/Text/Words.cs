namespace Kestova.Engine;

/// <summary>A label's text: either a literal or a lookup that is repeated whenever the language changes.</summary>
public readonly struct Words
{
    readonly string? text;
    readonly Func<string>? find;

    public Words(Func<string> find) => this.find = find;

    Words(string? text) => this.text = text;

    public static implicit operator Words(string? text) => new(text);

    public override string ToString() => find?.Invoke() ?? text ?? "";
}
