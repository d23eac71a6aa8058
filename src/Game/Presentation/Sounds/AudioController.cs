namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Turns the names on the sound bus into what is heard, as the player's switches allow. Which sound belongs to a name says the
/// pool; when and how it plays, the rules.
/// </summary>
public sealed partial class AudioController : Component
{
    const double BetweenLandings = 0.025;

    readonly List<(AudioEnum Type, SoundHandle Sound)> playing = [];
    readonly Dictionary<AudioEnum, double> lastPlays = [];

    Pool? pool;
    double lastLanding = double.MinValue;

    public static AudioController? Instance => The<AudioController>();

    static RemoteConfigData? Config => GlobalVariables.RemoteConfigRecord;

    static SettingsData? Settings => GlobalVariables.GameData?.Settings;

    static bool IsSoundOn => Config is not { Sound: 0 } && Settings is not { Sounds: false };

    Pool SoundsPool => pool ??= DataFolder.Assets.Read<Pool>("sound-pool", Pool.FindErrors);

    /// <summary>Beside whatever plays already.</summary>
    /// <param name="count">For sounds that rise: the more of something happened, the higher.</param>
    public void PlaySoundEffect(AudioEnum type, int count = 1)
    {
        if (IsSoundOn && SoundsPool.GetEffectClip(type) is { } name)
            Start(type, name, count);
    }

    /// <summary>Unless the same sound was heard less than so many seconds ago.</summary>
    public void PlaySoundEffectWithMinDuration(AudioEnum type, float minDuration, int count = 1)
    {
        if (Time.Real - lastPlays.GetValueOrDefault(type, double.MinValue) < minDuration)
            return;

        lastPlays[type] = Time.Real;
        PlaySoundEffect(type, count);
    }

    /// <summary>Ends whatever plays under a name.</summary>
    public void StopSoundEffect(AudioEnum type)
    {
        foreach (var (_, sound) in playing.Where(sound => sound.Type == type))
            sound.Stop();
    }

    /// <summary>A coin lands on others of its value: the more there are, the higher it sounds. Of those that land together one is heard.</summary>
    public void PlayLanding(int coinsBelow)
    {
        if (!IsSoundOn || Time.Real - lastLanding < BetweenLandings)
            return;

        lastLanding = Time.Real;
        Sounds.Play("coin", step: coinsBelow);
    }

    protected override void WhenActive()
    {
        Kit.SoundPlayer = static (_, name) => PlayOfPart(name);
        if (Config is not { Sound: 1, Music: 1 })
            return;

        foreach (var (type, rule) in CreateRules())
            this.Listen(type, rule);

        this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
    }

    /// <summary>The parts of the interface name their sounds themselves. A click is heard by others, too.</summary>
    static void PlayOfPart(string name)
    {
        if (name == "button")
        {
            VibrationController.SelectionHaptic();
            AudioEnum.Navigation.Raise(new ButtonClickAudioEventData(ButtonAudioType.Standard));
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
