namespace Engine;

/// <summary>Plays effects and music: <c>Sounds.Play("coin")</c>, <c>Sounds.Music.Play("home")</c>.</summary>
public static class Sounds
{
    public static SoundBus Effects => Stage.Effects;

    public static MusicBus Music => Stage.Music;

    static SoundSystem Stage => Runtime.Current.Part<SoundSystem>();

    /// <summary>Plays a sound, overlapping any others.</summary>
    /// <param name="pitch">2 = an octave higher and twice as fast.</param>
    /// <param name="step">So many notes higher along the scale, for sounds that have steps: coins landing, merges in a row.</param>
    public static SoundHandle Play(string name, float volume = 1, float pitch = 1, int step = 0) => Stage.Play(name, volume, pitch, step);
}
