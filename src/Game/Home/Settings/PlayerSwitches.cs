/*
 * Passes the switches through to the settings in the game data and keeps no copy, so both screens
 * read the same values. Each setter stores the value before it raises its event, so a listener
 * that reads the setting finds the new one. The event goes out even if the value is unchanged.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The sound, music and vibration settings, shared by both settings screens.</summary>
static class PlayerSwitches
{
    static SettingsData Settings => GlobalVariables.GameData.Settings;

    public static bool Sounds
    {
        get => Settings.Sounds;
        set
        {
            Settings.Sounds = value;
            AudioEnum.Activation_Sound.Raise(new ActivationSoundEventParameters(value));
        }
    }

    public static bool Music
    {
        get => Settings.Musics;
        set
        {
            Settings.Musics = value;
            AudioEnum.Activation_Music.Raise(new ActivationMusicEventParameters(value));
        }
    }

    public static bool Vibration
    {
        get => Settings.Vibration;
        set
        {
            Settings.Vibration = value;
            EventTypes.HAPTIC_CHANGED.Raise(new HapticChangedEventParameters(value));
        }
    }
}
