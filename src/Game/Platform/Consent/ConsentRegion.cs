namespace Kestova.Game.Platform;

/// <summary>Guesses from the time zone and the country whether the player has to be asked. In doubt they are.</summary>
static class ConsentRegion
{
    public static void IsConsentNeeded(Action<bool> decided)
    {
        var zone = Stage.Current.Clock.Zone;
        if (MayBeRegulated(zone)) Decide(true, $"GDPR Timezone: {zone.Id}");
        else if (!ApplicationValues.internetAvailable) Decide(true, "GDPR: No Internet, consent needed by default");
        else
        {
            var country = new CountryCodeProviderKestova();
            var isKnown = country.code.Length > 0;
            country.Init(new CountryCodeProviderDevice(), ByCountry);
            if (isKnown) ByCountry();

            void ByCountry() => Decide(country.code is "RU" or "", $"GDPR Country Code: {country.code}");
        }

        void Decide(bool isNeeded, string reason)
        {
            DebugEx.Log(LogModule.ApplicationLoader, reason);
            decided(isNeeded);
        }
    }

    /// <summary>
    /// Desktops name zones in words and in the player's language, so the offset stands for the abbreviations: from the Azores over
    /// WET, GMT, CET and EET to MSK, and IST. A zone of a bare offset tells nothing about the place.
    /// </summary>
    static bool MayBeRegulated(TimeZoneInfo zone) => zone.BaseUtcOffset.TotalHours is >= -1 and <= 3 or 5.5
        || zone.Id.StartsWith("Europe/", StringComparison.Ordinal)
        || zone.Id.StartsWith("Etc/", StringComparison.Ordinal)
        || zone.Id.StartsWith("UTC", StringComparison.Ordinal);
}
