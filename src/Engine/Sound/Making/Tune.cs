namespace Engine;

/// <summary>
/// A piece of music as written down. Bars stand between <c>|</c>, and the signs of a bar share it evenly, so
/// <c>C5 E5 . G5</c> are quarters and a rest. Signs: <c>.</c> nothing new; <c>C5</c> a note; <c>1</c> to <c>9</c> that tone of the
/// chord, counted from the part's lowest note; <c>R</c> the chord's root; <c>*</c> the chord; <c>C5+E5</c> both;
/// <c>(…)</c> only every other time.
/// </summary>
sealed record Tune
{
    /// <summary>Beats a minute.</summary>
    public float Tempo { get; init; } = 72;

    public float Volume { get; init; } = 1;

    public int BeatsPerBar { get; init; } = 4;

    public Dictionary<string, TunePart> Parts { get; init; } = [];

    public Dictionary<string, TunePhrase> Phrases { get; init; } = [];

    /// <summary>The phrases in order, each followed by the parts that play in it.</summary>
    public string[] Form { get; init; } = [];
}

/// <summary>One instrument of a tune.</summary>
sealed record TunePart
{
    public string Sound { get; init; } = "";

    public float Volume { get; init; } = 1;

    /// <summary>-1 left, 1 right.</summary>
    public float Pan { get; init; }

    /// <summary>The lowest note it takes for a tone of a chord.</summary>
    public string From { get; init; } = "C4";

    /// <summary>Accompaniment patterns for phrases without a line for this part; one is chosen at random.</summary>
    public string[] Patterns { get; init; } = [];
}

sealed record TunePhrase
{
    public string Chords { get; init; } = "";

    /// <summary>The lines of each part in this phrase; one is chosen at random.</summary>
    public Dictionary<string, string[]> Lines { get; init; } = [];
}
