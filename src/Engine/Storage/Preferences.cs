namespace Engine;

/// <summary>Persistent values by key: numbers, texts, and flags as 0 or 1.</summary>
public static class Preferences
{
    static PreferenceFile File => Runtime.Current.Preferences;

    /// <summary>Every stored key with the kind of its value.</summary>
    public static IReadOnlyDictionary<string, PreferenceKind> Keys => File.Keys;

    /// <inheritdoc cref="PreferenceFile.GetInt"/>
    public static int GetInt(string key, int fallback = 0) => File.GetInt(key, fallback);

    /// <inheritdoc cref="PreferenceFile.GetFloat"/>
    public static float GetFloat(string key, float fallback = 0) => File.GetFloat(key, fallback);

    /// <inheritdoc cref="PreferenceFile.GetText"/>
    [return: NotNullIfNotNull(nameof(fallback))]
    public static string? GetText(string key, string? fallback = "") => File.GetText(key, fallback);

    public static void SetInt(string key, int value) => File.SetInt(key, value);

    public static void SetFloat(string key, float value) => File.SetFloat(key, value);

    /// <inheritdoc cref="PreferenceFile.SetText"/>
    public static void SetText(string key, string? value) => File.SetText(key, value);

    /// <inheritdoc cref="PreferenceFile.GetFlag"/>
    public static bool GetFlag(string key) => File.GetFlag(key);

    public static void SetFlag(string key, bool value) => File.SetFlag(key, value);

    public static bool Has(string key) => File.Has(key);

    public static void Delete(string key) => File.Delete(key);

    /// <inheritdoc cref="PreferenceFile.Content"/>
    public static byte[] Export() => File.Content();

    /// <inheritdoc cref="PreferenceFile.Flush"/>
    public static bool Flush() => File.Flush();

    /// <inheritdoc cref="PreferenceFile.FlushSoon"/>
    public static void FlushSoon() => File.FlushSoon();

    /// <inheritdoc cref="PreferenceFile.PrepareFlush"/>
    public static Func<bool> PrepareFlush() => File.PrepareFlush();
}
