namespace Kestova.Services;

/// <summary>The cloud platform's analytics service.</summary>
public interface ICloudAnalytics
{
    /// <summary>The service's own id of this installation; null when it has none.</summary>
    Task<string?> GetAppInstanceId();

    void SetUserId(string userId);

    /// <param name="value">Null clears the property.</param>
    void SetUserProperty(string name, string? value);

    /// <summary>Grants or refuses all four kinds of consent: analytics storage, ad storage, ad personalisation and ad user data.</summary>
    void SetConsent(bool isGranted);

    /// <param name="parameters">Each value is a long, a double or a string.</param>
    void LogEvent(string name, IReadOnlyDictionary<string, object> parameters);
}
