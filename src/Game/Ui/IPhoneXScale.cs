namespace Kestova.Game.Ui;

/// <summary>Reports the screen's aspect ratio class and its changes.</summary>
public static class IPhoneXScale
{
    const float Tall = 1.8f, Wide = 1.5f;

    public static event Action<AspectRatio>? onAspectRatioSelect;

    /// <summary>No window has a notch, so a tall one is laid out like any other.</summary>
    public static AspectRatio aspectRatio => fullScreenAspectRatio is AspectRatio.tablet ? AspectRatio.tablet : AspectRatio.standard;

    public static AspectRatio fullScreenAspectRatio => Ratio switch
    {
        <= Wide => AspectRatio.tablet,
        < Tall => AspectRatio.standard,
        _ => AspectRatio.iPhoneX,
    };

    static float Ratio => Stage.Current.Screen.Size.Y / Stage.Current.Screen.Size.X;

    public static void Select() => onAspectRatioSelect?.Invoke(aspectRatio);

    public static void ResetAll() => onAspectRatioSelect = null;
}
