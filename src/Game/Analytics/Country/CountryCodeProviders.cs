using Kestova.Game.Social;
using Kestova.Services;

namespace Kestova.Analytics;

/// <summary>Knows the player's country.</summary>
public interface ICountryCodeProvider
{
    /// <summary>Two letters such as "US"; empty when the country is unknown.</summary>
    string code { get; }

    /// <param name="fallback">Answers while this one has no code.</param>
    /// <param name="updated">Called when the code was determined anew.</param>
    ICountryCodeProvider Init(ICountryCodeProvider? fallback, Action? updated);
}

/// <summary>Takes the region of the first preferred language that names one.</summary>
public sealed class CountryCodeProviderDevice : ICountryCodeProvider
{
    public string code { get; } = RegionOf(Stage.Current.Application.Device.Languages);

    public ICountryCodeProvider Init(ICountryCodeProvider? fallback, Action? updated)
    {
        updated?.Invoke();
        return this;
    }

    static string RegionOf(IReadOnlyList<string> languages) => languages.Count == 0
        ? "US"
        : languages.SelectMany(static tag => tag.Split('-').Skip(1)).FirstOrDefault(static part => part.Length == 2) ?? "";
}

/// <summary>Asks the backend once and remembers its answer.</summary>
public sealed class CountryCodeProviderKestova : ICountryCodeProvider
{
    const string KEY = "CountryCodeProviderKestova.code";

    ICountryCodeProvider? fallback;

    public string code { get; private set; } = DataStorage.GetString(KEY, false, "");

    /// <summary>With a remembered code nothing is asked, and <paramref name="updated"/> is not called.</summary>
    public ICountryCodeProvider Init(ICountryCodeProvider? fallback, Action? updated)
    {
        this.fallback = fallback;
        if (code.Length > 0)
        {
            Log.Info($"COUNTRY CODE: {code}");
            return this;
        }

        code = fallback?.code ?? "";
        Request(updated);
        return this;
    }

    /// <summary>The start waits for this answer, so the backend is asked only where it needn't wait for a network.</summary>
    public void Request(Action? updated)
    {
        var link = Outside.Services.Settings.Reports.AddressOf("") is { } address ? new NetworkServerLink(new(address), key: "") : null;
        if (link is { IsReachable: true }) new BackendV1(link).GetCountryCode(answer => Take(answer, updated));
        else Motions.After(0, () => Take(null, updated));
    }

    void Take(string? answer, Action? updated)
    {
        if (answer is not null)
        {
            code = answer;
            Log.Info($"COUNTRY CODE: {code}");
            DataStorage.SetString(KEY, code, false);
        }
        else if (fallback is not null) code = fallback.code;

        updated?.Invoke();
    }
}
