namespace Quenmarsh.Vellacor.Endless;

/// <summary>Maps the events of the sound bus to sound names.</summary>
public sealed class Pool
{
    public List<SoundEffect> soundEffectData = [];

    public List<SoundEffect> backgroundData = [];

    public string? GetEffectClip(AudioEnum type) => soundEffectData.Find(effect => effect.type == type)?.sound;

    public string? GetMusicClip(AudioEnum type) => backgroundData.Find(tune => tune.type == type)?.sound;

    public static IEnumerable<string> FindErrors(Pool pool) =>
        from entry in pool.soundEffectData.Concat(pool.backgroundData)
        where entry.sound == "" || !Enum.IsDefined(entry.type)
        select $"{entry.type}: unknown sound event, or no sound assigned";
}

/// <summary>The sound or music track of one event.</summary>
public sealed class SoundEffect
{
    public AudioEnum type;
    public string sound = "";
}
