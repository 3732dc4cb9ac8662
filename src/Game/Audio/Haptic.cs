namespace Kestova.Game.Audio;

/// <summary>Lets the device tremble under the player's finger, where it can. A desktop can't.</summary>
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
