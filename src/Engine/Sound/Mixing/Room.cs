using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The room the sounds stand in: eight echoes that feed each other and lose their highs on the way.</summary>
sealed class Room
{
    const int Lines = 8;
    const float Quiet = 1e-5f;

    /// <summary>In samples and without common factors, so that no pitch stands out.</summary>
    static readonly int[] LineLengths = [887, 1013, 1171, 1327, 1511, 1733, 1949, 2203];

    static readonly int[] SpreaderLengths = [113, 241, 379];

    readonly float[][] lines = new float[Lines][];
    readonly float[][] spreaders = [.. SpreaderLengths.Select(length => new float[length])];
    readonly int[] heads = new int[Lines];
    readonly int[] spreaderHeads = new int[SpreaderLengths.Length];
    readonly float[] kept = new float[Lines];
    readonly float[] dull = new float[Lines];
    readonly float softness;
    bool isSilent = true;

    /// <param name="seconds">Until a thousandth of a sound is left.</param>
    /// <param name="size">1 = a small wooden room.</param>
    /// <param name="softness">How much of the highs the walls swallow, 0 to 1.</param>
    public Room(float seconds, float size, float softness)
    {
        this.softness = softness;
        for (var i = 0; i < Lines; i++)
        {
            lines[i] = new float[(int)(LineLengths[i] * size)];
            kept[i] = MathF.Pow(0.001f, lines[i].Length / (seconds * SoundMixer.Rate));
        }
    }

    /// <summary>Adds the echo of what the room heard.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Mix(MixBlock block)
    {
        if (isSilent && !block.Room.AsSpan().ContainsAnyExcept(0))
            return;

        Span<float> echoes = stackalloc float[Lines];
        var loudest = 0f;

        for (var i = 0; i < SoundMixer.BlockFrames; i++)
        {
            var input = block.Room[i];
            for (var s = 0; s < spreaders.Length; s++)
                input = Spread(s, input);

            var sum = 0f;
            for (var l = 0; l < Lines; l++)
            {
                var echo = lines[l][heads[l]];
                dull[l] = echo + (dull[l] - echo) * softness;
                echoes[l] = dull[l] * kept[l];
                sum += echoes[l];
            }

            var shared = sum * (2f / Lines);
            for (var l = 0; l < Lines; l++)
            {
                lines[l][heads[l]] = input + echoes[l] - shared;
                if (++heads[l] == lines[l].Length)
                    heads[l] = 0;
            }

            var left = echoes[0] - echoes[2] + echoes[4] - echoes[6];
            var right = echoes[1] - echoes[3] + echoes[5] - echoes[7];
            block.Left[i] += left;
            block.Right[i] += right;
            loudest = Math.Max(loudest, Math.Abs(left) + Math.Abs(right) + Math.Abs(input));
        }

        // Left alone, the echo would go on below what a number can hold, and that is slow.
        isSilent = loudest < Quiet;
        if (isSilent)
            Clear();
    }

    public void Clear()
    {
        foreach (var line in lines.Concat(spreaders).Append(dull))
            Array.Clear(line);
    }

    float Spread(int index, float input)
    {
        const float Strength = 0.6f;
        var line = spreaders[index];
        ref var head = ref spreaderHeads[index];
        var old = line[head];
        var inner = input - old * Strength;
        line[head] = inner;
        if (++head == line.Length)
            head = 0;

        return old + inner * Strength;
    }
}
