/*
 * Turns a chord name into pitches. The constructor reduces the name to sorted keys within one
 * octave and keeps the root apart, since sorting loses it and a name such as G/B sets another.
 * Tone and Root then place these keys at or above a given lowest note.
 */
using System.Collections.Frozen;

namespace Engine;

/// <summary>A chord by its usual name: <c>C</c>, <c>Am7</c>, <c>Fmaj7</c>, <c>G/B</c>.</summary>
sealed class Chord
{
    const int Octave = 12;

    static readonly FrozenDictionary<string, int[]> kinds = new Dictionary<string, int[]>
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["6"] = [0, 4, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["add9"] = [0, 2, 4, 7],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
    }.ToFrozenDictionary();

    readonly int root;
    readonly int[] keys;

    public Chord(string name)
    {
        var parts = name.Split('/');
        var letters = parts[0].Length > 1 && parts[0][1] is '#' or 'b' ? 2 : 1;
        var lowest = Pitch.KeyInOctave(parts[0][..letters]);
        keys = [.. kinds[parts[0][letters..]].Select(key => (lowest + key) % Octave).Order()];
        root = parts.Length > 1 ? Pitch.KeyInOctave(parts[1]) : lowest;
    }

    public int Count => keys.Length;

    /// <summary>The chord tone at this index, counted upwards from the lowest allowed note.</summary>
    public Pitch Tone(int index, Pitch lowest)
    {
        // Am7 has the keys 0, 4, 7, 9. From key 55 the search stops at place 2, so index 0 gives
        // 48 + 7 = 55 and index 2 wraps to 48 + 12 + 0 = 60.
        var first = Array.FindIndex(keys, key => key >= lowest.Key % Octave);
        var place = (first < 0 ? keys.Length : first) + index;
        return Pitch.OfKey(lowest.Key - lowest.Key % Octave + place / keys.Length * Octave + keys[place % keys.Length]);
    }

    public Pitch Root(Pitch lowest) => Pitch.OfKey(lowest.Key + (root - lowest.Key % Octave + Octave) % Octave);
}
