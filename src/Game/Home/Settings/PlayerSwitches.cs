namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the player switches on and off, wherever the switch stands.</summary>
static class PlayerSwitches
{
    static SettingsData Settings => GlobalVariables.GameData.Settings;

    public static bool Sounds
    {
        get => Settings.Sounds;
        set
        {
            Settings.Sounds = value;
            AudioEventManager.Instance?.Raise(new ActivationSoundEventParameters(value), AudioEnum.Activation_Sound);
        }
    }

    public static bool Music
    {
        get => Settings.Musics;
        set
        {
            Settings.Musics = value;
            AudioEventManager.Instance?.Raise(new ActivationMusicEventParameters(value), AudioEnum.Activation_Music);
        }
    }

    public static bool Vibration
    {
        get => Settings.Vibration;
        set
        {
            Settings.Vibration = value;
            GameEventManager.Instance?.Raise(new HapticChangedEventParameters(value), EventTypes.HAPTIC_CHANGED);
        }
    }
}
