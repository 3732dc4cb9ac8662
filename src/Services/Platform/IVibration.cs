namespace Kestova.Services;

/// <summary>The device's vibration motor.</summary>
public interface IVibration
{
    bool IsSupported { get; }

    /// <param name="kind">Such as "Warning" or "ImpactLight".</param>
    void Vibrate(string kind);
}
