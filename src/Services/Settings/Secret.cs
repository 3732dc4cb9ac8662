namespace Kestova.Services;

/// <summary>A key or a password. It prints as stars, so a logged settings record doesn't give it away.</summary>
public sealed record Secret(string Value)
{
    public override string ToString() => "***";
}
