namespace Quenmarsh.Vellacor.Endless;

/// <summary>Which sound belongs to which name on the bus.</summary>
public sealed class Pool
{
    public List<SoundEffect> soundEffectData = [];

    public List<SoundEffect> backgroundData = [];

    public string? GetEffectClip(AudioEnum type) => soundEffectData.Find(effect => effect.type == type)?.sound;

    public string? GetMusicClip(AudioEnum type) => backgroundData.Find(tune => tune.type == type)?.sound;

    public static IEnumerable<string> FindErrors(Pool pool) =>
        from entry in pool.soundEffectData.Concat(pool.backgroundData)
        where entry.sound == "" || !Enum.IsDefined(entry.type)
        select $"{entry.type}: there is no such occasion, or no sound for it";
}

/// <summary>A sound, or a tune, for one occasion. Sounds that rise have several steps.</summary>
public sealed class SoundEffect
{
    public AudioEnum type;
    public string sound = "";
}
