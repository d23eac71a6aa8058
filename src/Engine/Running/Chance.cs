using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>The one random generator of the game. Same seed, same steps, same result.</summary>
public static class Chance
{
    /// <summary>Can be saved and restored to repeat the same draws.</summary>
    public static ulong State
    {
        get => Runtime.Current.Random.State;
        set => Runtime.Current.Random.State = value;
    }

    /// <summary>From 0 to 1, both included.</summary>
    public static float Value => Runtime.Current.Random.Value();

    /// <summary>The upper bound is excluded; an empty or inverted range gives its lower bound.</summary>
    public static int Range(int low, int high) => Runtime.Current.Random.Range(low, high);

    /// <summary>Both bounds are included.</summary>
    public static float Range(float low, float high) => low + (high - low) * Value;
}

/// <summary>A small generator whose whole state is one number.</summary>
public sealed class RandomSource(ulong seed)
{
    public ulong State { get; set; } = seed;

    /// <summary>Gives the same random numbers for the same text on every device.</summary>
    public static RandomSource Of(string text) => new(BinaryPrimitives.ReadUInt64LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(text))));

    public ulong Next()
    {
        State += 0x9E3779B97F4A7C15;
        var mixed = State;
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return mixed ^ (mixed >> 31);
    }

    public float Value() => (Next() >> 40) / (float)((1 << 24) - 1);

    public int Range(int low, int high) =>
        high <= low ? low : (int)(low + (long)(Next() % (ulong)((long)high - low)));
}
