using System.Globalization;

namespace Quenmarsh.SaveLoadManager;

/// <summary>A few player values kept in the preferences.</summary>
public sealed class PlayerPrefManager
{
    const string LevelProgressionKey = "CurrentLevel";
    const string LastSessionTimeKey = "LastSessionDate";
    const string NewUserKey = "OpenAppNewUser";

    /// <summary>The player's level; a new player's 1 is stored at once.</summary>
    public int LoadLevelProgress()
    {
        if (!Preferences.Has(LevelProgressionKey))
            SaveLevelProgress(1);

        return Preferences.GetInt(LevelProgressionKey);
    }

    public void SaveLevelProgress(int level) => Preferences.SetInt(LevelProgressionKey, level);

    public void SetLastSessionDate() => Preferences.SetText(LastSessionTimeKey, Time.UtcNow.ToString("O", CultureInfo.InvariantCulture));

    /// <summary>The time since the last session; zero when there was none.</summary>
    public TimeSpan GetLastSessionDate() =>
        DateTime.TryParse(Preferences.GetText(LastSessionTimeKey), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var last)
            ? Time.UtcNow - last
            : TimeSpan.Zero;

    public void SetNewUserOpenApp(int value) => Preferences.SetInt(NewUserKey, value);

    public int GetNewUserOpenApp() => Preferences.GetInt(NewUserKey);
}
