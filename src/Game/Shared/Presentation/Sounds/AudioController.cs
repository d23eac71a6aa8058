namespace Quenmarsh.Vellacor.Endless;

/// <summary>Plays the events of the sound bus, subject to the player's settings. <see cref="Pool"/> maps events to sounds.</summary>
public sealed partial class AudioController : Component
{
    const double MinLandingGapSeconds = 0.025;

    readonly List<(AudioEnum Type, SoundHandle Sound)> playing = [];
    readonly Dictionary<AudioEnum, double> lastPlays = [];

    Pool? pool;
    double lastLanding = double.MinValue;

    public static AudioController? Instance => The<AudioController>();

    static RemoteConfigData? Config => GlobalVariables.RemoteConfigRecord;

    static SettingsData? Settings => GlobalVariables.GameData?.Settings;

    static bool IsSoundOn => Config is null or { Sound: 1, Music: 1 } && Settings is not { Sounds: false };

    Pool SoundsPool => pool ??= DataFolder.Assets.Read<Pool>("sound-pool", Pool.FindErrors);

    /// <summary>Plays on top of other sounds.</summary>
    /// <param name="count">The pitch step, starting at 1, for sounds that rise.</param>
    public void PlaySoundEffect(AudioEnum type, int count = 1)
    {
        if (IsSoundOn && SoundsPool.GetEffectClip(type) is { } name)
            Start(type, name, count);
    }

    /// <summary>Skips the sound if it played less than <paramref name="minDuration"/> seconds ago.</summary>
    public void PlaySoundEffectWithMinDuration(AudioEnum type, float minDuration, int count = 1)
    {
        if (Time.Real - lastPlays.GetValueOrDefault(type, double.MinValue) < minDuration)
            return;

        lastPlays[type] = Time.Real;
        PlaySoundEffect(type, count);
    }

    public void StopSoundEffect(AudioEnum type)
    {
        foreach (var (_, sound) in playing.Where(sound => sound.Type == type))
            sound.Stop();
    }

    /// <summary>Plays a coin's landing, pitched by the equal coins below it. Simultaneous landings play once.</summary>
    public void PlayLanding(int coinsBelow)
    {
        if (!IsSoundOn || Time.Real - lastLanding < MinLandingGapSeconds)
            return;

        lastLanding = Time.Real;
        Sounds.Play("coin", step: coinsBelow);
    }

    protected override void WhenActive()
    {
        Kit.SoundPlayer = PlayKitSound;
        if (Config is not { Sound: 1, Music: 1 })
            return;

        foreach (var (type, rule) in CreateRules())
            this.Listen(type, rule);

        this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        ListenForChallenges();
    }

    /// <summary>Plays a kit component's sound. Button clicks go through the bus, where others listen for them.</summary>
    static void PlayKitSound(SceneObject source, string name)
    {
        if (name == "button")
        {
            VibrationController.SelectionHaptic();
            AudioEnum.Navigation.Raise(source.GetInParents<HomeEventButton>() is { AudioType: not ButtonAudioType.Standard } button
                ? new ButtonClickAudioEventData(button.AudioType, button.IsFeatureOpened)
                : new ButtonClickAudioEventData(ButtonAudioType.Standard));
        }
        else if (IsSoundOn)
        {
            Sounds.Play(name);
        }
    }

    void Start(AudioEnum type, string name, int count)
    {
        playing.RemoveAll(static sound => !sound.Sound.IsPlaying);
        playing.Add((type, Sounds.Play(name, VolumeOf(type), step: Math.Max(0, count - 1))));
    }

    static float VolumeOf(AudioEnum type) => Config?.SoundDatas.VolumeOf(type) ?? 1;
}
