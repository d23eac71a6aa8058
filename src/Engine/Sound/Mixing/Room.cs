/*
 * Adds reverb to a MixBlock, from its Room channel into Left and Right. Each input sample passes
 * three short spreaders in a row and then enters eight delay lines, whose damped outputs are mixed
 * and fed back into all of them. The state lasts from block to block, so blocks must come in
 * order. Once input and echoes have died away, the state is cleared and Mix returns early until
 * new input arrives.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>A reverb of eight feedback delay lines with high-frequency damping.</summary>
sealed class Room
{
    const int Lines = 8;
    /// <summary>
    /// A power of two, so that a bit mask can wrap positions. The scaled lengths must not exceed
    /// it, which limits size to about 1.85.
    /// </summary>
    const int Longest = 4096;
    const float Quiet = 1e-5f;

    /// <summary>In samples and without common factors, so that no pitch stands out.</summary>
    static readonly int[] lineLengths = [887, 1013, 1171, 1327, 1511, 1733, 1949, 2203];

    static readonly int[] spreaderLengths = [113, 241, 379];

    readonly int[] lengths;
    /// <summary>
    /// The eight lines lie interleaved, so that one vector write stores a sample for each.
    /// </summary>
    readonly float[] echoes = new float[Longest * Lines];
    readonly float[][] spreaders = [.. spreaderLengths.Select(length => new float[length])];
    readonly int[] spreaderHeads = new int[spreaderLengths.Length];
    readonly Vector256<float> kept;
    readonly Vector256<float> leftEar;
    readonly Vector256<float> rightEar;
    readonly float softness;
    Vector256<float> soft;
    int head;
    bool isSilent = true;

    /// <param name="seconds">Decay time to -60 dB.</param>
    /// <param name="size">1 = a small wooden room.</param>
    /// <param name="softness">High-frequency damping, 0 to 1.</param>
    public Room(float seconds, float size, float softness)
    {
        this.softness = softness;
        lengths = [.. lineLengths.Select(length => (int)(length * size))];
        // The share a line keeps per pass, longer lines losing more, so that all fade equally
        // fast. A pass of a tenth of the decay time keeps 0.001^0.1, about 0.5.
        var parts = lengths.Select(length => MathF.Pow(0.001f, length / (seconds * SoundMixer.Rate))).ToArray();
        kept = Vector256.Create<float>(parts);

        // Normalises the gain, which grows with the decay time.
        var strength = 1 / MathF.Sqrt(parts.Sum(part => part * part / (1 - part * part)) / 2);
        // Each ear hears four other lines with alternating signs, which makes the two sides
        // differ.
        leftEar = Vector256.Create(strength, 0, -strength, 0, strength, 0, -strength, 0);
        rightEar = Vector256.Create(0, strength, 0, -strength, 0, strength, 0, -strength);
    }

    /// <summary>Adds the reverb to the block.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Mix(MixBlock block)
    {
        if (isSilent && !block.Room.AsSpan().ContainsAnyExcept(0))
            return;

        Span<float> arriving = stackalloc float[Lines];
        var loudest = 0f;

        for (var i = 0; i < SoundMixer.BlockFrames; i++)
        {
            var input = block.Room[i];
            for (var s = 0; s < spreaders.Length; s++)
                input = Spread(s, input);

            // Subtraction binds tighter than &. With head 10 and length 887, -877 & 4095 gives
            // 3219, the slot written 887 samples ago.
            for (var line = 0; line < Lines; line++)
                arriving[line] = echoes[(head - lengths[line] & Longest - 1) * Lines + line];

            var fresh = Vector256.Create<float>(arriving);
            // A one-pole lowpass in each line: 0 passes everything, values near 1 take away more
            // of the highs on each pass.
            soft = fresh + (soft - fresh) * softness;
            var back = soft * kept;
            // Taking a quarter of the sum from each of the eight lines blends them without
            // changing their total energy, so only kept and softness make the sound fade.
            var shared = Vector256.Sum(back) * 2 / Lines;
            (back + Vector256.Create(input - shared)).CopyTo(echoes, head * Lines);
            head = head + 1 & Longest - 1;

            var left = Vector256.Dot(back, leftEar);
            var right = Vector256.Dot(back, rightEar);
            block.Left[i] += left;
            block.Right[i] += right;
            // The input counts too. Otherwise the lines could be cleared while the first sound is
            // still on its way through them.
            loudest = Math.Max(loudest, Math.Abs(left) + Math.Abs(right) + Math.Abs(input));
        }

        // Stop before the values become denormal, which is slow.
        isSilent = loudest < Quiet;
        if (isSilent)
            Clear();
    }

    /// <summary>
    /// The heads can stay where they are, since every position is equal once all is zero.
    /// </summary>
    public void Clear()
    {
        soft = default;
        Array.Clear(echoes);
        foreach (var spreader in spreaders)
            Array.Clear(spreader);
    }

    /// <summary>
    /// An all-pass: it smears a click over time but leaves the balance of frequencies. A single 1
    /// comes out as 0.6 at once and as 1 - 0.36 = 0.64 one line length later.
    /// </summary>
    float Spread(int index, float input)
    {
        const float Strength = 0.6f;
        var line = spreaders[index];
        ref var place = ref spreaderHeads[index];
        var old = line[place];
        var inner = input - old * Strength;
        line[place] = inner;
        if (++place == line.Length)
            place = 0;

        return old + inner * Strength;
    }
}
