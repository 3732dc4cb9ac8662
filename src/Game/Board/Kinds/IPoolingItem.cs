namespace Kestova.Game.Board;

/// <summary>An item view that can be pooled.</summary>
public interface IPoolingItem
{
    Node transform { get; }

    string name { get; set; }

    void Show();

    void Hide();

    void ReturnToPool();

    /// <summary>There is one listener; a new one replaces the last.</summary>
    void AddReturnToPoolListener(Action<IPoolingItem> callback);
}
