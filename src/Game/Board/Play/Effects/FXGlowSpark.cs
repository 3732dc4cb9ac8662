namespace Kestova.Game.Board;

/// <summary>A spark that glints here and there on a button worth a look.</summary>
public sealed class FXGlowSpark : Component
{
    public void Show() => throw new NotImplementedException();

    public void Hide() => throw new NotImplementedException();
}
