namespace Engine;

/// <summary>Small values that outlive the program, by key: a number, a text, a flag as 0 or 1.</summary>
public static class Preferences
{
    static PreferenceFile current = new(folder: null);

    /// <summary>Every stored key with the kind of its value.</summary>
    public static IReadOnlyDictionary<string, PreferenceKind> Keys => current.Keys;

    /// <summary>Reads the preferences of a data folder; all calls go there from now on.</summary>
    public static void Open(string folder) => current = new PreferenceFile(folder);

    /// <inheritdoc cref="PreferenceFile.GetInt"/>
    public static int GetInt(string key, int fallback = 0) => current.GetInt(key, fallback);

    /// <inheritdoc cref="PreferenceFile.GetFloat"/>
    public static float GetFloat(string key, float fallback = 0) => current.GetFloat(key, fallback);

    /// <inheritdoc cref="PreferenceFile.GetText"/>
    [return: NotNullIfNotNull(nameof(fallback))]
    public static string? GetText(string key, string? fallback = "") => current.GetText(key, fallback);

    public static void SetInt(string key, int value) => current.SetInt(key, value);

    public static void SetFloat(string key, float value) => current.SetFloat(key, value);

    /// <inheritdoc cref="PreferenceFile.SetText"/>
    public static void SetText(string key, string? value) => current.SetText(key, value);

    public static bool Has(string key) => current.Has(key);

    public static void Delete(string key) => current.Delete(key);

    /// <inheritdoc cref="PreferenceFile.Flush"/>
    public static bool Flush() => current.Flush();
}
