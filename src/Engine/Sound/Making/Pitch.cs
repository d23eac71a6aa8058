using System.Globalization;

namespace Engine;

/// <summary>
/// A pitch as recipes write it: a note such as <c>C5</c> or <c>Bb4</c>, which can be moved along the scale, or plain hertz,
/// which stay as they are.
/// </summary>
readonly record struct Pitch(int Key, float Hertz)
{
    const int KeysPerOctave = 12;

    /// <summary>Sounds overlap all the time, so every melody and every step stays within these five notes.</summary>
    static readonly int[] pentatonic = [0, 2, 4, 7, 9];

    static readonly int[] letters = [9, 11, 0, 2, 4, 5, 7];

    public bool IsNote => Key > 0;

    public static Pitch OfKey(int key) => new(key, 440 * MathF.Pow(2, (key - 69) / (float)KeysPerOctave));

    public static Pitch Parse(string text)
    {
        if (char.IsAsciiDigit(text[0]))
            return new Pitch(0, float.Parse(text, CultureInfo.InvariantCulture));

        var octave = int.Parse(text.AsSpan(text.Length - 1), CultureInfo.InvariantCulture);
        return OfKey(KeysPerOctave * (octave + 1) + KeyInOctave(text[..^1]));
    }

    /// <summary>The key of a name without octave: C = 0, B = 11.</summary>
    public static int KeyInOctave(string name)
    {
        if (name.Length is 0 or > 2 || name[0] is < 'A' or > 'G' || name.Length == 2 && name[1] is not ('#' or 'b'))
            throw new FormatException($"'{name}' is no note");

        var bend = name.Length == 1 ? 0 : name[1] == '#' ? 1 : -1;
        return letters[name[0] - 'A'] + bend;
    }

    /// <summary>The note so many steps further along the scale.</summary>
    public Pitch Up(int steps)
    {
        if (!IsNote || steps == 0)
            return this;

        var inOctave = Key % KeysPerOctave;
        var degree = Array.FindLastIndex(pentatonic, key => key <= inOctave);
        var between = inOctave - pentatonic[degree];
        var moved = degree + steps;
        var octaves = (int)MathF.Floor(moved / (float)pentatonic.Length);
        return OfKey(Key - inOctave + octaves * KeysPerOctave + pentatonic[moved - octaves * pentatonic.Length] + between);
    }
}
