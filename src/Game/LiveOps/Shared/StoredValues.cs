using System.Collections.Frozen;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Numbers and times in the preferences, each under a prefix followed by its name in <typeparamref name="TName"/>.</summary>
public sealed class StoredValues<TName>(string prefix) where TName : struct, Enum
{
    const int UnreadableTimeYears = -1;

    readonly FrozenDictionary<TName, string> keys = Enum.GetValues<TName>().ToFrozenDictionary(static name => name, name => prefix + name);

    public bool Has(TName name) => Preferences.Has(keys[name]);

    public void Delete(TName name) => Preferences.Delete(keys[name]);

    /// <summary>For counts, ranks and indexes: a missing or negative number reads as 0.</summary>
    public int GetInt(TName name) => Math.Max(0, Preferences.GetInt(keys[name]));

    public void SetInt(TName name, int value) => Preferences.SetInt(keys[name], value);

    /// <summary>
    /// In whole seconds on <see cref="CloudEventClock"/>. A missing time reads as now. An unreadable one is set aside and replaced by
    /// the time a year ago, so that every later read gives the same answer.
    /// </summary>
    public DateTime GetTime(TName name)
    {
        var key = keys[name];
        if (TimeConverter.TryParse(Preferences.GetText(key, fallback: null) ?? CloudEventClock.NowEnUs, out var time))
            return time;

        Log.Warning($"The stored '{key}' is damaged and was moved to '{key}_Damaged'");
        Preferences.SetText($"{key}_Damaged", Preferences.GetText(key));
        SetTime(name, CloudEventClock.Now.AddYears(UnreadableTimeYears));
        return GetTime(name);
    }

    public void SetTime(TName name, DateTime time) => Preferences.SetText(keys[name], TimeConverter.DateTimeToString(time));
}
