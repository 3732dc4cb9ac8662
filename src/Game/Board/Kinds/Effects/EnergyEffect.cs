/*
 * Moves a badge up and down and swaps its picture with the energy mode. Build puts the picture in
 * a child node, so the bobbing shifts that node while the outer one keeps its layout. Show resets
 * the motion and Update advances it by the clock's delta.
 */
using System.Numerics;

namespace Kestova.Game.Board;

/// <summary>The bobbing badge on a usable container. It shows whether a tap costs double energy.</summary>
public sealed class EnergyEffect : Component
{
    /// <summary>The seconds that one direction of the bobbing takes.</summary>
    const float TIME_PERIOD = 1;

    const float startPositionY = -5, endPositionY = 5;

    readonly Picture animatedImage = new("energy badge") { On = false };
    float time;

    public EnergyEffect() => On = false;

    public bool IsActive => On;

    public static EnergyEffect Build(Layout layout)
    {
        var effect = new EnergyEffect();
        var badge = new Node("Badge", Layout.Fill()) { effect.animatedImage };
        _ = new Node("Energy", layout) { badge, effect };
        return effect;
    }

    public void SetMode(EnergyConsumptionMode mode) =>
        animatedImage.Sprite = Stage.Pictures[mode is EnergyConsumptionMode.Double ? "double energy badge" : "energy badge"];

    public void Show()
    {
        // Repeated calls while the badge is visible must not restart the bobbing.
        if (On) return;
        time = 0;
        Move(0);
        animatedImage.On = On = true;
    }

    public void Hide() => animatedImage.On = On = false;

    protected override void Update()
    {
        time = (time + Stage.Clock.Delta) % (2 * TIME_PERIOD);
        // Rises for one period and falls for the next: time 0.5 and time 1.5 both give progress
        // 0.5, which is height 0.
        Move(time <= TIME_PERIOD ? time / TIME_PERIOD : 2 - time / TIME_PERIOD);
    }

    void Move(float progress) =>
        animatedImage.Node.Position = new Vector2(0, float.Lerp(startPositionY, endPositionY, Ease.InOutSine.At(progress)));
}
