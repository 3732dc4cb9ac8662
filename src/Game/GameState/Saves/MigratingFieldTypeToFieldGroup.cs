namespace Kestova.Game.Progress;

/// <summary>Takes the boards of the first two seasons over from the names under which the first versions kept them.</summary>
public static class MigratingFieldTypeToFieldGroup
{
    public static void Migrate() => throw new NotImplementedException();
}
