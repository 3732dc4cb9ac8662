using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>Moves its node between a few fixed positions.</summary>
public sealed class UITweenMover(params Vector2[] positions) : Component
{
    Tween? motion;

    /// <summary>A state without a position of its own has the first one.</summary>
    public Vector2 GetPosition(int state) => positions.GetByIndexOrDefault(state, positions[0], positions[0]);

    public void SetState(int state)
    {
        motion?.Stop();
        Node.Position = GetPosition(state);
    }

    public void MoveToState(int state, float duration, Ease ease)
    {
        motion?.Stop();
        motion = Node.MoveTo(GetPosition(state), duration).Ease(ease);
    }
}
