namespace Engine;

/// <summary>Describes a field or a collection element.</summary>
readonly struct StoredValue
{
    public StoredValue(Type type)
    {
        Type = type;
        var plain = Nullable.GetUnderlyingType(type) ?? type;
        Code = Type.GetTypeCode(plain);
        IsOptional = plain != type;
        EnumType = plain.IsEnum ? plain : null;
        Shape = ShapeOf(plain) | (IsOptional ? Shape.Optional : 0);
    }

    public Type Type { get; }

    public TypeCode Code { get; }

    public Type? EnumType { get; }

    public bool IsOptional { get; }

    public Shape Shape { get; }

    public static bool IsPlain(Type type) => new StoredValue(type).Shape != Shape.Reference;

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
