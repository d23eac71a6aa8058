/*
 * Filters one buffer in place, with a cutoff that can glide from its start to its end. Two
 * integrator states, first and second, run through the whole buffer from zero, and one update
 * yields low, band and high output together. The kind only picks which is written back.
 */
using System.Runtime.CompilerServices;

namespace Engine;

enum FilterKind { Lowpass, Highpass, Band }

/// <summary>A state variable filter, which stays stable while its frequency is swept.</summary>
static class Filter
{
    const float Resonance = 0.9f;
    const int SamplesPerMove = 32;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Apply(Span<float> samples, FilterKind kind, Glide hertz, int rate)
    {
        float first = 0, second = 0, a1 = 0, a2 = 0, a3 = 0;
        var damping = 1 / Resonance;

        for (var i = 0; i < samples.Length; i++)
        {
            // Tan is costly, so the coefficients are renewed only every 32 samples; the states
            // carry on across the change.
            if (i % SamplesPerMove == 0)
            {
                // The tangent grows without bound towards half the sample rate, so the frequency
                // stops short of it.
                var frequency = Math.Min(hertz.At(i / (float)samples.Length), rate * 0.45f);
                var g = MathF.Tan(MathF.PI * frequency / rate);
                a1 = 1 / (1 + g * (g + damping));
                a2 = g * a1;
                a3 = g * a2;
            }

            var input = samples[i];
            var rest = input - second;
            var band = a1 * first + a2 * rest;
            var low = second + a2 * first + a3 * rest;
            first = 2 * band - first;
            second = 2 * low - second;

            samples[i] = kind switch
            {
                FilterKind.Lowpass => low,
                FilterKind.Highpass => input - damping * band - low,
                _ => damping * band,
            };
        }
    }
}
