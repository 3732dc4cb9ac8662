/*
 * Plays haptic effects through the platform's vibration service and stores the player's choice to
 * switch them off. Play does nothing when the service is missing, unsupported or switched off, so
 * callers needn't check first.
 */
namespace Kestova.Game.Audio;

/// <summary>Haptic feedback on devices that support it; desktops don't.</summary>
public static class Haptic
{
    /// <summary>Holds 1 when the player has switched it off.</summary>
    const string HAPTIC_KEY = "HAPTIC_KEY";

    public static bool isSupported => Outside.Services.Vibration is { IsSupported: true };

    /// <summary>
    /// The stored flag means "off" and defaults to false, so haptics are on until the player
    /// disables them.
    /// </summary>
    public static bool enabled => isSupported && !DataStorage.GetBool(HAPTIC_KEY, false, false);

    public static void Enable() => Store(isOff: false);

    public static void Disable() => Store(isOff: true);

    public static void Play(HapticType type)
    {
        // The service gets the member's name as text, so renaming a HapticType member changes what
        // is sent.
        if (enabled) Log.Guard(() => Outside.Services.Vibration!.Vibrate(type.ToString()), nameof(Haptic));
    }

    static void Store(bool isOff)
    {
        // On a device without support, Enable and Disable leave the stored choice as it was.
        if (!isSupported) return;

        DataStorage.SetBool(HAPTIC_KEY, isOff, false);
        DataStorage.Save(false);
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
