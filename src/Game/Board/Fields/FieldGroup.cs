namespace Kestova.Game.Board;

/// <summary>Names one of the game's boards. Its text form ends the keys of everything that is saved for that board.</summary>
public readonly struct FieldGroup
{
    public FieldGroup(int type, int subtype, string? fieldBalance)
    {
        Type = type;
        Subtype = subtype;
        this.fieldBalance = fieldBalance;
    }

    public int Type { get; }

    public int Subtype { get; }

    public string? fieldBalance { get; }
}
