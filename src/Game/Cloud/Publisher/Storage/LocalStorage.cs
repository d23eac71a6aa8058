using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>Typed access to the module's data in memory. Every value is stored as a text, so it can be read as another type.</summary>
public sealed class LocalStorage
{
    /// <summary>The user whose cloud copy the data on this device include.</summary>
    const string MergedUserKey = "DEZ_MergedCloudUid";

    const NumberStyles WholeNumber = NumberStyles.Integer;
    const NumberStyles AnyNumber = NumberStyles.Float;

    public SaveDataContainer Data { get; set; } = new();

    public void Load()
    {
        if (SaveDataContainer.LoadFromPreferences() is { } stored)
            Data = stored;
        else
            Preferences.Delete(MergedUserKey);

        StorageLog.Info("Data loaded from the preferences.");
    }

    public void Persist() => Data.SaveToPreferences();

    public void ClearAll()
    {
        Data = new();
        Preferences.Delete(MergedUserKey);
        SaveDataContainer.ClearPreferences();
        StorageLog.Info("All local data cleared.");
    }

    /// <summary>
    /// The copy to go on with. Until this device has seen the user's cloud copy, that one wins: the data of a new installation are always the
    /// latest, and nearly empty.
    /// </summary>
    public SaveDataContainer Choose(SaveDataContainer remote, string userId) =>
        Preferences.GetText(MergedUserKey) == userId ? MergeConflictResolver.ResolveConflict(Data, remote)! : remote;

    public void SetMerged(string userId) => Preferences.SetText(MergedUserKey, userId);

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetString(string key, string? value) => Data.userData[key] = value;

    public void SetValue<T>(string key, T value) => SetString(key, Json.Write(value));

    public int GetInt(string key, int defaultVal) =>
        int.TryParse(TextOf(key), WholeNumber, CultureInfo.InvariantCulture, out var value) ? value : defaultVal;

    public float GetFloat(string key, float defaultVal) =>
        float.TryParse(TextOf(key), AnyNumber, CultureInfo.InvariantCulture, out var value) ? value : defaultVal;

    [return: NotNullIfNotNull(nameof(defaultVal))]
    public string? GetString(string key, string? defaultVal) => TextOf(key) ?? defaultVal;

    public T? GetValue<T>(string key, T? defaultVal)
    {
        try
        {
            return TextOf(key) is { } text && Json.Read<T>(text) is { } value ? value : defaultVal;
        }
        catch (JsonException error)
        {
            StorageLog.Fail($"Failed to deserialize key \"{key}\" as {typeof(T).Name}: {error.Message}");
            return defaultVal;
        }
    }

    public bool HasKey(string key) => Data.userData.ContainsKey(key);

    public void DeleteKey(string key) => Data.userData.Remove(key);

    /// <summary>A value from the cloud or from the preferences can be of any kind.</summary>
    internal static string? TextOf(JToken? value) => value switch
    {
        JValue simple => simple.Value is { } content ? Convert.ToString(content, CultureInfo.InvariantCulture) : null,
        _ => value?.ToString(Formatting.None),
    };

    string? TextOf(string key) => TextOf(Data.userData.GetValueOrDefault(key));
}
