namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The strict form of everything that live events store, on the device and in a snapshot.</summary>
public static partial class EventSnapshotJson
{
    static readonly StrictJson json = new(
        new()
        {
            Size = "Missing or oversized Event snapshot payload.",
            Trailing = "Trailing Event snapshot data.",
            Malformed = "Malformed Event snapshot data.",
            OutOfRange = "Event snapshot number is out of range.",
            Null = "Null Event snapshot value.",
            NullEntry = "Null event collection entry.",
            Text = "Invalid Event snapshot text.",
            Flag = "Event snapshot boolean expected.",
            Integer = "Event snapshot integer expected.",
            Enumeration = "Unknown Event snapshot enum.",
            Number = "Event number expected.",
            InfiniteNumber = "Invalid event number.",
            List = "Invalid Event snapshot list.",
            Members = "Missing or unknown Event snapshot fields.",
            MissingMember = "Missing field: ",
            UnknownType = "Unknown Event snapshot type.",
            TooLong = "Event snapshot payload is too large.",
            ContractChanged = "Event snapshot contract changed: ",
        },
        maxTextLength: StrictJson.MaxLength,
        Records);

    /// <exception cref="InvalidDataException">The text is too long, or the record isn't one of these.</exception>
    public static string Serialize(object value) => json.Write(value);

    /// <exception cref="InvalidDataException">The text isn't exactly such a record.</exception>
    public static T Read<T>(string? text) where T : class => json.Read<T>(text);

    /// <summary>A deep copy of the stored members.</summary>
    public static T Copy<T>(T value) where T : class => json.Copy(value);

    /// <summary>
    /// Writes a record that was read from the source. If the source had the members in this order, the result is the same text, also
    /// when the source is older than some members.
    /// </summary>
    public static string SerializePayload(object value, string source) => json.WriteLike(value, source);
}
