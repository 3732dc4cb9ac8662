namespace Kestova.Game.Board;

/// <summary>What the pool of item views takes, keeps and hands out again.</summary>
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
