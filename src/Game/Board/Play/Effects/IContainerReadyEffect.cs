namespace Kestova.Game.Board;

/// <summary>An effect that shows that a container is ready.</summary>
public interface IContainerReadyEffect
{
    bool isActive { get; }

    void Show() { }

    void Hide() { }
}
