namespace Kestova.Engine;

public static class Frames
{
    /// <summary>Shows the sprites in order, each for the same time. Loop the tween for an endless animation.</summary>
    public static Tween ShowFrames(this Picture picture, Sprite[] frames, float secondsEach = 0.15f)
    {
        if (frames.Length == 0) throw new ArgumentException($"There are no frames to show on {picture}.");
        return Motions.Steps(frames.Length * secondsEach, progress => picture.Sprite = frames[IndexAt(progress, frames.Length)]).Of(picture).Ease(Ease.Linear);
    }

    /// <summary>Adds a small tolerance, since frame times rarely hit a sprite change exactly.</summary>
    static int IndexAt(float progress, int count) => Math.Clamp((int)(progress * count + 0.001f), 0, count - 1);
}
