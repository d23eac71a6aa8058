/*
 * Stores the mix as 16-bit PCM, pulling as many samples as each game frame lasts. Start reserves
 * room for the header, Advance appends sound, and Dispose goes back to fill in the sizes, so the
 * stream must be seekable and empty at first.
 */
namespace Engine;

/// <summary>Writes what would be heard to a WAV file, in step with the game's frames.</summary>
public sealed class WavSoundOutput(Stream file) : ISoundOutput
{
    public const int HeaderLength = 44;

    const int Channels = SoundMixer.Channels;

    readonly BinaryWriter writer = new(file);
    SoundMixer? mixer;
    float[] samples = [];

    public SynthesisMode Making => SynthesisMode.AtOnce;

    public bool Start(SoundMixer mixer)
    {
        this.mixer = mixer;
        writer.Write(new byte[HeaderLength]);
        return true;
    }

    public void Advance(float seconds)
    {
        // Rounds before multiplying, to keep left and right paired: 1/60 second is 800 frames, so
        // 1600 values.
        var count = (int)MathF.Round(seconds * SoundMixer.Rate) * Channels;
        if (samples.Length < count)
            samples = new float[count];

        mixer!.Fill(samples.AsSpan(0, count));
        for (var i = 0; i < count; i++)
            writer.Write((short)MathF.Round(samples[i] * short.MaxValue));
    }

    public void Dispose()
    {
        var length = (int)file.Length;
        file.Position = 0;
        writer.Write("RIFF"u8);
        // This size leaves out the eight bytes up to and including itself.
        writer.Write(length - 8);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)Channels);
        writer.Write(SoundMixer.Rate);
        writer.Write(SoundMixer.Rate * Channels * sizeof(short));
        writer.Write((short)(Channels * sizeof(short)));
        writer.Write((short)(8 * sizeof(short)));
        writer.Write("data"u8);
        writer.Write(length - HeaderLength);
        writer.Dispose();
    }
}
