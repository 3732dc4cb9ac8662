namespace Kestova.Game.Audio;

/// <summary>Haptic feedback on devices that support it; desktops don't.</summary>
public static class Haptic
{
    public static bool enabled => false;

    public static void Play(HapticType type)
    {
    }

    public enum HapticType
    {
        Success,
        Warning,
        Error,
        Select,
        ImpactLight,
        ImpactMedium,
        ImpactHeavy,
        ImpactRigid,
        ImpactSoft,
    }
}
