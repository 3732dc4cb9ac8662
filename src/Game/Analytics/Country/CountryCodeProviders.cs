using System.Text.Json;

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
    const double TimeLimit = 3;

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

    public void Request(Action? updated) => EngineEventsHelper.StartRoutine(Ask(updated));

    IEnumerator<Wait> Ask(Action? updated)
    {
        var address = Outside.Services.Settings.Reports.AddressOf("getCountryCode");
        var call = address is null ? null : Stage.Current.Web.Send(new(address) { TimeLimit = TimeLimit });
        yield return Wait.NextFrame;
        yield return Wait.Until(() => call is null or { IsDone: true });

        if (call?.Reply is { IsSuccess: true } reply && CountryIn(reply.Text) is { Length: > 0 } answer)
        {
            code = answer;
            Log.Info($"COUNTRY CODE: {code}");
            DataStorage.SetString(KEY, code, false);
        }
        else if (fallback is not null) code = fallback.code;

        updated?.Invoke();
    }

    static string? CountryIn(string reply)
    {
        try
        {
            return JsonUtil.Deserialize<Answer>(reply, JsonUtil.SerializerMode.Default)?.country;
        }
        catch (JsonException)
        {
            Log.Warning("The backend's answer about the country is no JSON, so the device's region is used.");
            return null;
        }
    }

    sealed record Answer(string? country);
}
