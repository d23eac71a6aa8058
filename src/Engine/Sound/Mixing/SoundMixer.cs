namespace Engine;

/// <summary>
/// Mixes all voices. The output usually calls it on its own thread; that and the game share one briefly held lock. It allocates nothing.
/// </summary>
public sealed class SoundMixer
{
    /// <summary>Frames per second.</summary>
    public const int Rate = 48000;

    public const int Channels = 2;

    /// <summary>Some five milliseconds: volumes move from one block to the next.</summary>
    internal const int BlockFrames = 256;

    /// <summary>Raises the whole mix by six decibels; the limiter keeps the peaks.</summary>
    const float MasterGain = 2;

    readonly float[] mixed = new float[BlockFrames * Channels];
    readonly MixBlock total = new();
    readonly Limiter limiter = new();
    int taken = BlockFrames * Channels;
    float level = 1;

    internal SoundMixer(Func<string, BackgroundJob<Score>?> findTune)
    {
        Effects = new SoundBus(Gate, new Room(seconds: 0.45f, size: 0.8f, softness: 0.45f), voiceLimit: 32);
        Music = new MusicBus(Gate, findTune);
    }

    internal Lock Gate { get; } = new();

    internal SoundBus Effects { get; }

    internal MusicBus Music { get; }

    /// <summary>While true, all voices hold their position.</summary>
    internal bool Paused { get; set; }

    /// <summary>Fills the buffer with interleaved stereo samples.</summary>
    public void Fill(Span<float> samples)
    {
        while (samples.Length > 0)
        {
            if (taken == mixed.Length)
                MixBlock();

            var count = Math.Min(samples.Length, mixed.Length - taken);
            mixed.AsSpan(taken, count).CopyTo(samples);
            samples = samples[count..];
            taken += count;
        }
    }

    /// <summary>Lets time pass without making any sound.</summary>
    public void Skip(int frames)
    {
        lock (Gate)
        {
            if (Paused)
                return;

            Effects.Skip(frames);
            Music.Skip(frames);
        }
    }

    void MixBlock()
    {
        taken = 0;
        total.Clear();
        var before = level;

        lock (Gate)
        {
            level = Paused ? 0 : 1;
            if (before > 0 || level > 0)
            {
                Effects.Mix(total);
                Music.Mix(total);
            }
        }

        for (var i = 0; i < BlockFrames; i++)
        {
            var gain = (before + (level - before) * i / BlockFrames) * MasterGain;
            mixed[i * Channels] = total.Left[i] * gain;
            mixed[i * Channels + 1] = total.Right[i] * gain;
        }

        limiter.Apply(mixed);
    }
}
