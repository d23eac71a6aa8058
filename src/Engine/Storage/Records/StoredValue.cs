namespace Engine;

/// <summary>Describes a field or a collection element.</summary>
readonly struct StoredValue
{
    const int KnownNumbers = 64;

    /// <summary>Small numbers of each type as objects. Most fields hold such a number, and making objects takes most of the time of reading.</summary>
    [KeepOnRestart]
    static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, object?[]> numbers = new();

    readonly object?[]? known;

    public StoredValue(Type type)
    {
        Type = type;
        var plain = Nullable.GetUnderlyingType(type) ?? type;
        Code = Type.GetTypeCode(plain);
        IsOptional = plain != type;
        EnumType = plain.IsEnum ? plain : null;
        Shape = ShapeOf(plain) | (IsOptional ? Shape.Optional : 0);
        known = ShapeOf(plain) == Shape.Integer ? numbers.GetOrAdd(plain, static _ => new object?[KnownNumbers]) : null;
    }

    public Type Type { get; }

    public TypeCode Code { get; }

    public Type? EnumType { get; }

    public bool IsOptional { get; }

    public Shape Shape { get; }

    /// <summary>The number as an object of this type.</summary>
    /// <exception cref="OverflowException">The type has no such number.</exception>
    public object ToObject(long value) => (ulong)value < KnownNumbers ? known![value] ??= Convert(value) : Convert(value);

    public static bool IsPlain(Type type) => new StoredValue(type).Shape != Shape.Reference;

    object Convert(long value)
    {
        var number = Code switch
        {
            TypeCode.Int32 => checked((int)value),
            TypeCode.Boolean => value != 0,
            _ => System.Convert.ChangeType(value, Code),
        };
        return EnumType is { } type ? Enum.ToObject(type, number) : number;
    }

    static Shape ShapeOf(Type type) => Type.GetTypeCode(type) switch
    {
        TypeCode.Boolean or TypeCode.Char or (>= TypeCode.SByte and <= TypeCode.Int64) => Shape.Integer,
        TypeCode.Single => Shape.Single,
        TypeCode.Double => Shape.Double,
        TypeCode.String => Shape.Text,
        TypeCode.DateTime => Shape.Date,
        _ => Shape.Reference,
    };
}

[Flags]
enum Shape : byte { Reference, Integer, Single, Double, Text, Date, Optional = 128 }
