/*
 * Flies icons between two points on a layer that is built on first use and kept in a static field.
 * Fly rents each icon from the pool and scatters it, unless it is the only one. Converge then
 * moves and shrinks it towards the end, switches it off and returns it to the pool. ResetAll
 * destroys the layer.
 */
using System.Numerics;

namespace Kestova.Game.Ui;

/// <summary>A pool of icons that fly across the top layer.</summary>
sealed class FlyingIcons : Component
{
    const float Spread = 100;
    const float MinDuration = 0.5f, MaxDuration = 0.75f;

    /// <summary>More of them would only hide each other.</summary>
    const int MaxIcons = 50;

    static FlyingIcons? created;

    readonly Stack<Picture> idle = [];

    static FlyingIcons Layer
    {
        get
        {
            // A layer that no longer exists is replaced, and its pool with it.
            if (created is { Exists: true }) return created;
            created = new();
            Stage.Current.Root.Add(new Node("Flying icons")
            {
                new Canvas(new(Theme.Width, Theme.Height)) { Order = 1 },
                new Group { BlocksInput = false },
                created,
            });
            return created;
        }
    }

    /// <summary>Scatters icons from one world point and flies them to another.</summary>
    /// <param name="delay">Seconds before they set out for the end.</param>
    /// <param name="onLanded">Called once, when the last of them has landed.</param>
    public static void Fly(Sprite? sprite, float size, Vector2 start, Vector2 end, float delay, int count, Action? onLanded)
    {
        var layer = Layer;
        // The cap holds for each call, not for the whole layer.
        count = Math.Min(count, MaxIcons);
        for (var i = 0; i < count; i++)
        {
            var icon = layer.RentIcon(sprite, size, layer.Node.FromWorld(start));
            var isLast = i == count - 1;
            if (count == 1) Converge();
            else
            {
                // Scatters up to 150 to either side and 50 to 100 up. The delay starts only after
                // these 0.2 seconds.
                icon.Node
                    .MoveBy(new(RandomSource.Range(-1.5f, 1.5f) * Spread, RandomSource.Range(0.5f, 1) * Spread), 0.2f)
                    .Ease(Ease.OutSine)
                    .OnDone(Converge);
            }

            void Converge() => layer.Converge(icon, layer.Node.FromWorld(end), delay, isLast ? onLanded : null);
        }
    }

    public static void ResetAll() => Interlocked.Exchange(ref created, null)?.Node.Destroy();

    static RandomSource RandomSource => Stage.Current.RandomSource;

    Picture RentIcon(Sprite? sprite, float size, Vector2 position)
    {
        if (!idle.TryPop(out var icon)) Node.Add(new Node("Icon") { (icon = new((Sprite?)null) { Touchable = false }) });
        icon.Sprite = sprite;
        icon.Node.Layout = Layout.Size(size, size).Move(position.X, position.Y);
        // A reused icon still has the scale of 0 at which its last flight ended.
        icon.Node.Scale = Vector2.One;
        icon.On = true;
        return icon;
    }

    void Converge(Picture icon, Vector2 end, float delay, Action? onLanded)
    {
        var duration = RandomSource.Range(MinDuration, MaxDuration);
        // The different easings bend the path. All three tweens share one duration and delay, so
        // the end of the scaling also marks the arrival.
        icon.Node.MoveXTo(end.X, duration).Ease(Ease.InOutSine).Delay(delay);
        icon.Node.MoveYTo(end.Y, duration).Ease(Ease.OutSine).Delay(delay);
        icon.Node.ScaleTo(0, duration).Ease(Ease.InBack).Delay(delay).OnDone(() =>
        {
            icon.On = false;
            // Returned before the callback runs, so that a flight started there can already reuse
            // it.
            idle.Push(icon);
            onLanded?.Invoke();
        });
    }
}
