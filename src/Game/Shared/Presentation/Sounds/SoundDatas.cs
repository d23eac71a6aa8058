/*
 * Holds volume factors by sound type, which AudioController reads from the remote configuration
 * for each sound effect it starts.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Volume by sound. Sounds that aren't listed play at full volume.</summary>
public sealed class SoundDatas
{
    public List<SoundData> soundDataList =
    [
        new() { type = AudioEnum.BackgroundGameplay, volume = 0.8f },
        new() { type = AudioEnum.BackgroundMainMenu, volume = 0.8f },
        new() { type = AudioEnum.VudoUp, volume = 0.75f },
        new() { type = AudioEnum.LevelCompletedConfetti, volume = 0.6f },
        new() { type = AudioEnum.ConffettiWhistle, volume = 0.6f },
        new() { type = AudioEnum.HiddenVudoOpen, volume = 0.5f },
        new() { type = AudioEnum.SlotOpened, volume = 0.8f },
        new() { type = AudioEnum.StickedVudoSpawn, volume = 0.8f },
    ];

    /// <summary>
    /// The first entry of the type wins, so a second one for it has no effect: VudoUp gives 0.75,
    /// an unlisted type 1.
    /// </summary>
    public float VolumeOf(AudioEnum type) => soundDataList.Find(sound => sound.type == type)?.volume ?? 1;
}

public sealed class SoundData
{
    public AudioEnum type;
    public float volume;
}
