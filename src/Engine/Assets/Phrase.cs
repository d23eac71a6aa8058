namespace Engine;

/// <summary>
/// A text to display: a key with arguments, looked up in the current language whenever it is read, or a literal string.
/// It converts to and from <see cref="string"/> implicitly. Converting to a string fixes the language, so pass it on as a
/// <see cref="Phrase"/> until it reaches a label.
/// </summary>
public readonly struct Phrase : IEquatable<Phrase>
{
    readonly string? literal;
    readonly object?[]? arguments;
    readonly long? number;

    /// <param name="arguments">For {0}, {1} and so on. An argument can be another phrase.</param>
    public Phrase(string key, ReadOnlySpan<object?> arguments) => (Key, this.arguments) = (key, arguments.ToArray());

    Phrase(string? literal) => this.literal = literal;

    Phrase(long number) => this.number = number;

    /// <summary>Null for a literal string or a number.</summary>
    public string? Key { get; }

    public bool IsEmpty => ToString().Length == 0;

    public static implicit operator Phrase(string? text) => new(text);

    public static implicit operator string(Phrase phrase) => phrase.ToString();

    public static bool operator ==(Phrase left, Phrase right) => left.Equals(right);

    public static bool operator !=(Phrase left, Phrase right) => !left.Equals(right);

    /// <summary>A number with the thousands separator of the current language: 12,450 or 12.450.</summary>
    public static Phrase Number(long value) => new(value);

    /// <summary>Phrases are equal if they read the same in the current language.</summary>
    public bool Equals(Phrase other) => ToString() == other.ToString();

    public override bool Equals(object? obj) => obj is Phrase other && Equals(other);

    public override int GetHashCode() => ToString().GetHashCode(StringComparison.Ordinal);

    public override string ToString() =>
        Key is not null ? Texts.Table.Get(Key, arguments) : number is { } value ? Texts.Table.Format(value) : literal ?? "";
}
