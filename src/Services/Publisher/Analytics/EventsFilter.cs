/*
 * Decides by the player's region whether an event may be sent. Load takes the settings from the
 * preferences and, when the last fetch is a day old or more, starts a refresh in the background
 * that replaces them. Load has to run before Accepts for a list to apply; without settings every
 * event with a known region passes.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace VrelStudios;

/// <summary>Drops the events of players outside the publisher's list of countries.</summary>
sealed class EventsFilter
{
    const int DAYS_BETWEEN_REMOTE_LOADS = 1;
    const string CacheKey = "EventsFilterSettingsRemoteCache";
    const string LastLoadKey = "EventsFilterSettingsRemoteLastLoadTime";

    EventsFilterSettings? settings;

    public void Load()
    {
        // The cached list applies at once, while a refresh may still be running.
        settings = ReadCache();
        // A missing or unreadable time counts as not fresh and leads to a refresh.
        var isFresh = DateTime.TryParse(Preferences.GetText(LastLoadKey), CultureInfo.InvariantCulture, out var lastLoad)
            && (Time.LocalNow - lastLoad).TotalDays < DAYS_BETWEEN_REMOTE_LOADS;
        if (!isFresh)
            _ = Refresh();
    }

    /// <exception cref="InvalidOperationException">The player's region isn't known yet.</exception>
    public bool Accepts(string eventName)
    {
        // Lowered to match the lower-case codes of the list, so a region of US is looked up as us.
        // The region is required even when no list is loaded.
        var region = WhoAmIService.GetDataCache()?.LocationInfo?.regionCode?.ToLowerInvariant()
            ?? throw new InvalidOperationException("The player's region is not known yet.");
        // Missing settings and a null list both accept the event. An empty list is different: it
        // contains no region, so it drops them all.
        if (settings?.whitelistCountries is not { } countries)
        {
            VrelLog.Log("Filter settings not loaded. Accepting all events by default.");
            return true;
        }

        if (countries.Contains(region))
            return true;

        VrelLog.Log(
            $"Event {eventName} was filtered out by Vrel Analytics. It will not be sent out.\n"
            + $"Country code: {region}\nSettings source: {settings.settingsSource}\nSettings origin: {settings.settingsOrigin}",
            VrelLog.LogLevel.Minimal);
        return false;
    }

    static EventsFilterSettings? ReadCache()
    {
        try
        {
            var cached = Preferences.Has(CacheKey) ? Json.Read<EventsFilterSettings>(Preferences.GetText(CacheKey)) : null;
            // Marks the settings as cached, for the message that Accepts logs when it drops an
            // event.
            cached?.settingsSource = "Cache";
            return cached;
        }
        catch (JsonException error)
        {
            VrelLog.LogError(error.Message);
            return null;
        }
    }

    async Task Refresh()
    {
        try
        {
            // With no answer the current settings and the stored load time stay as they are, so a
            // stale time leads to another try at the next Load.
            if (await GlobalConfigHandler.GetSetting<EventsFilterSettings>("vrelAnalyticsFilter") is not { } fetched)
                return;

            settings = fetched;
            Preferences.SetText(CacheKey, Json.Write(fetched));
            // Written only after a successful fetch, in the same culture that Load parses with.
            Preferences.SetText(LastLoadKey, Time.LocalNow.ToString(CultureInfo.InvariantCulture));
        }
        catch (JsonException error)
        {
            VrelLog.LogError(error.Message);
        }
    }
}

public sealed class EventsFilterSettings
{
    /// <summary>Lower-case country codes; null accepts all.</summary>
    public List<string>? whitelistCountries;

    public string? settingsSource;
    public string? settingsOrigin;
}
