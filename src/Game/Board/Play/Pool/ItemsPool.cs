/*
 * Lends out item views by kind and takes them back, with one queue per ItemType. GetItem moves a
 * view from its queue to the caller's node, and the view's return listener brings it back through
 * AddToPool, hidden and inactive.
 */
using System.Numerics;

namespace Kestova.Game.Board;

/// <summary>Keeps item views ready, so that none has to be built while the player plays.</summary>
public sealed class ItemsPool : Component
{
    /// <summary>
    /// Kinds that aren't listed start with no views; GetItem builds theirs on demand.
    /// </summary>
    static readonly (ItemType Type, int Count)[] startCounts =
    [
        (ItemType.simple, 64),
        (ItemType.container, 30),
        (ItemType.consumable, 10),
        (ItemType.chargeContainerPredictable, 4),
        (ItemType.finiteContainer, 8),
        (ItemType.stimulusChest, 3),
        (ItemType.containerPredictable, 4),
        (ItemType.finiteContainerPredictable, 4),
        (ItemType.targetBooster, 2),
    ];

    readonly Dictionary<ItemType, Queue<ItemMerging>> queues = [];

    /// <summary>Builds the first views.</summary>
    public void Init()
    {
        foreach (var (type, count) in startCounts)
        {
            for (var i = 0; i < count; i++) Create(type, QueueOf(type));
        }
    }

    /// <summary>Takes a view of that kind from the pool and adds it to the node; null for an unknown kind.</summary>
    public Item? GetItem(ItemType itemType, Node container)
    {
        if (!Enum.IsDefined(itemType))
        {
            DebugEx.LogException(LogModule.GameState, new ArgumentOutOfRangeException(nameof(itemType), itemType, "There is no such kind of item."));
            return null;
        }

        var queue = QueueOf(itemType);
        // An empty queue grows by one view: if all 64 simple ones are out, a 65th is built and
        // later returns to the same queue.
        if (queue.Count == 0) Create(itemType, queue);
        var item = queue.Dequeue();
        // Tweens, scale and rotation may remain from the last use, so they are reset before the
        // view shows.
        Stage.Tweens.StopAll(item.Node);
        container.Add(item.Node);
        item.Node.Scale = Vector2.One;
        item.Node.Rotation = 0;
        item.Node.Active = true;
        item.Show();
        return item;
    }

    Queue<ItemMerging> QueueOf(ItemType type)
    {
        if (!queues.TryGetValue(type, out var queue)) queues[type] = queue = [];
        return queue;
    }

    void Create(ItemType type, Queue<ItemMerging> queue)
    {
        var item = (ItemMerging)Item.Build(type);
        item.AddReturnToPoolListener(_ => AddToPool(item, queue));
        AddToPool(item, queue);
    }

    void AddToPool(ItemMerging item, Queue<ItemMerging> queue)
    {
        // A view that is returned twice must be queued once, or two callers would get the same
        // one.
        if (queue.Contains(item)) return;
        item.Hide();
        item.Node.Active = false;
        Node.Add(item.Node);
        queue.Enqueue(item);
    }
}
