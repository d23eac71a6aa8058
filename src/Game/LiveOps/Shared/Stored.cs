using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A record kept as JSON under a preference key. Damaged text is logged, kept under <see cref="DamagedKey"/>, and replaced.</summary>
/// <param name="isValid">Rejects a record that parses but can't be used, such as one with a null list.</param>
public sealed class Stored<T>(string key, Func<T, bool>? isValid = null) where T : class, new()
{
    T? value;

    /// <summary>Loaded on first use. Changes are kept only by <see cref="TrySave"/>.</summary>
    public T Value
    {
        get => value ??= Load();
        set => this.value = value;
    }

    public bool Exists => Preferences.Has(key);

    public string DamagedKey => $"{key}_Damaged";

    /// <summary>Returns false if the flush failed. The text then stays in memory and goes out with the next flush.</summary>
    public bool TrySave()
    {
        Write();
        return Preferences.Flush();
    }

    /// <summary>Leaves the flush to whoever writes next.</summary>
    public void Write() => Preferences.SetText(key, Json.Write(Value));

    /// <summary>Removes the stored text and starts fresh. Returns false if the flush failed.</summary>
    public bool TryDelete()
    {
        value = null;
        Preferences.Delete(key);
        return Preferences.Flush();
    }

    /// <summary>Discards unsaved changes.</summary>
    public void Reload() => value = null;

    T Load()
    {
        var text = Preferences.GetText(key);
        if (text == "")
            return new T();

        try
        {
            return Json.Read<T>(text) is { } record && isValid?.Invoke(record) != false ? record : SetAside(text, "its values are invalid");
        }
        catch (Exception error) when (error is JsonException or InvalidDataException or OverflowException)
        {
            return SetAside(text, error.Message);
        }
    }

    T SetAside(string text, string reason)
    {
        Log.Warning($"The stored '{key}' is damaged and was moved to '{DamagedKey}': {reason}");
        Preferences.SetText(DamagedKey, text);
        Preferences.Delete(key);
        return new T();
    }
}
