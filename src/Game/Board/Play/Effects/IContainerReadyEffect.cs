namespace Kestova.Game.Board;

/// <summary>Shows that a container has something to give.</summary>
public interface IContainerReadyEffect
{
    bool isActive { get; }

    void Show() { }

    void Hide() { }
}
