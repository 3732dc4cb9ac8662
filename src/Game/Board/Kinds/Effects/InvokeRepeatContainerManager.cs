/*
 * Groups sprite animations by frame interval, creating a timer for the first one and discarding it
 * with the last.
 */
namespace Kestova.Game.Board;

/// <summary>Keeps one shared timer per animation interval.</summary>
public static class InvokeRepeatContainerManager
{
    static readonly List<InvokeRepeatContainer> repeatContainers = [];

    public static void AddContainer(SpriteAnimationContainer container)
    {
        if (Find(container) is not { } timer) repeatContainers.Add(timer = new(container.FrameDelay));
        timer.AddContainer(container);
    }

    public static void RemoveContainer(SpriteAnimationContainer container)
    {
        if (Find(container) is not { } timer)
        {
            DebugEx.LogError(LogModule.GameState, $"RepeatContainers not found for {container.ID}");
            return;
        }

        // Removal finds the timer by FrameDelay and the entry by ID, so both must equal those used
        // when adding.
        timer.RemoveContainerByID(container.ID);
        if (timer.HasElements) return;
        // ClearAll stops the tween, which would otherwise go on ticking after the timer leaves the
        // list.
        timer.ClearAll();
        repeatContainers.Remove(timer);
    }

    public static void ResetAll()
    {
        foreach (var timer in repeatContainers) timer.ClearAll();
        repeatContainers.Clear();
    }

    static InvokeRepeatContainer? Find(SpriteAnimationContainer container) => repeatContainers.Find(timer => timer.Delay == container.FrameDelay);
}
