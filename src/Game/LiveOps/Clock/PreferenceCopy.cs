namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>A run's preferences as one record, for an event that keeps its state under many keys.</summary>
public sealed class PreferenceCopy
{
    public Dictionary<string, int> Integers = [];
    public Dictionary<string, float> Numbers = [];
    public Dictionary<string, string> Texts = [];

    /// <summary>Copies all stored preferences that belong to the run.</summary>
    public static PreferenceCopy Take(Func<string, bool> belongs)
    {
        var copy = new PreferenceCopy();
        foreach (var (key, kind) in Preferences.Keys.Where(entry => belongs(entry.Key)))
        {
            switch (kind)
            {
                case PreferenceKind.Int: copy.Integers[key] = Preferences.GetInt(key); break;
                case PreferenceKind.Float: copy.Numbers[key] = Preferences.GetFloat(key); break;
                default: copy.Texts[key] = Preferences.GetText(key); break;
            }
        }

        return copy;
    }

    /// <summary>Writes the copy back, and deletes what else belongs to the run. It goes to the disk with the next flush.</summary>
    public void PutBack(Func<string, bool> belongs)
    {
        foreach (var key in Preferences.Keys.Keys.Where(belongs).ToList())
            Preferences.Delete(key);

        foreach (var (key, value) in Integers)
            Preferences.SetInt(key, value);

        foreach (var (key, value) in Numbers)
            Preferences.SetFloat(key, value);

        foreach (var (key, value) in Texts)
            Preferences.SetText(key, value);
    }
}
