namespace Engine;

/// <summary>Turns the whole mix down for a moment where it would be too loud. It looks a millisecond ahead, so nothing is cut off.</summary>
sealed class Limiter
{
    public const float Ceiling = 0.89f;

    const int Frames = 64;
    const int Samples = Frames * SoundMixer.Channels;

    /// <summary>Back to full volume within a fifth of a second.</summary>
    const float Recovery = Frames / (0.2f * SoundMixer.Rate);

    readonly float[] held = new float[Samples];
    float heldLimit = 1;
    float gain = 1;

    /// <summary>Works on a whole number of its short spans, in place.</summary>
    public void Apply(Span<float> samples)
    {
        for (; samples.Length > 0; samples = samples[Samples..])
        {
            var span = samples[..Samples];
            var limit = LimitOf(span);
            var next = Math.Min(Math.Min(heldLimit, limit), gain + Recovery);

            for (var i = 0; i < Samples; i++)
            {
                var sample = held[i] * (gain + (next - gain) * (i / SoundMixer.Channels) / Frames);
                held[i] = span[i];
                span[i] = sample;
            }

            gain = next;
            heldLimit = limit;
        }
    }

    static float LimitOf(ReadOnlySpan<float> samples)
    {
        var loudest = 0f;
        foreach (var sample in samples)
            loudest = Math.Max(loudest, Math.Abs(sample));

        return loudest > Ceiling ? Ceiling / loudest : 1;
    }
}
