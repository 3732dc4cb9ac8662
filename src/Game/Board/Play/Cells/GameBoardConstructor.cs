namespace Kestova.Game.Board;

/// <summary>Lays out the cells of a field, fits them to the screen, and brings them in and out.</summary>
public sealed class GameBoardConstructor : Component
{
    public event Action<Cell>? onPointerDown;

    public event Action<Cell?>? onPointerUp;

    /// <summary>By column and row; nothing where the field has a hole.</summary>
    public Cell?[,] cells { get; private set; } = new Cell?[0, 0];

    public Node TopFieldTransform => throw new NotImplementedException();

    public Node BottomFieldTransform => throw new NotImplementedException();

    public void LoadLevel(LevelLayout levelLayout) => throw new NotImplementedException();

    public void CalculateFieldSize() => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void Hide(Action? onHide) => throw new NotImplementedException();

    public void SetEnabledBoard(bool isEnabled) => throw new NotImplementedException();
}
