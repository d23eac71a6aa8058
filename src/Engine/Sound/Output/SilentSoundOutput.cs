namespace Engine;

/// <summary>No device: sounds begin and end as they would, but nothing is made or mixed.</summary>
public sealed class SilentSoundOutput : ISoundOutput
{
    SoundMixer? mixer;

    public SynthesisMode Making => SynthesisMode.Never;

    public bool Start(SoundMixer mixer)
    {
        this.mixer = mixer;
        return true;
    }

    public void Advance(float seconds) => mixer?.Skip((int)MathF.Round(seconds * SoundMixer.Rate));

    public void Dispose() => mixer = null;
}
