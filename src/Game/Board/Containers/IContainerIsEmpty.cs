namespace Kestova.Game.Board;

/// <summary>A container that can run out.</summary>
public interface IContainerIsEmpty
{
    string chainName { get; }

    bool hasCapacity { get; }

    /// <summary>How many items the container can drop before it must recharge.</summary>
    int itemsReadyToSpawn { get; }

    /// <summary>Called when the last item was taken.</summary>
    Action? containerIsEmpty { get; set; }
}
