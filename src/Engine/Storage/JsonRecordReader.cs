/*
 * Fills records from JSON objects member by member, so that whatever the text omits keeps its
 * value. JsonContracts attaches it to object contracts, so the serializer enters at ReadJson,
 * while Json.ReadInto calls Fill directly. Fill hands each known value to ReadMember, which
 * returns to Fill for records already present. Each value must be consumed up to its last token,
 * or the loop in Fill loses its place.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Engine;

/// <summary>
/// Reads JSON objects by the game's rules. The library would match names case-insensitively, append to default lists
/// and let the last duplicate member win.
/// </summary>
sealed class JsonRecordReader : JsonConverter
{
    public override bool CanWrite => false;

    public override bool CanConvert(Type type) => true;

    public override object? ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null)
            return null;

        // An existing record is filled in place; only without one is the constructor needed.
        var record = existing ?? Contract(type, serializer).DefaultCreator?.Invoke()
            ?? throw new JsonSerializationException($"{type} needs a constructor without parameters.");
        Fill(reader, record, serializer);
        return record;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();

    /// <summary>Reads the object at the reader's place into the record.</summary>
    public static void Fill(JsonReader reader, object record, JsonSerializer serializer)
    {
        if (reader.TokenType != JsonToken.StartObject)
            throw new JsonSerializationException($"'{reader.Path}' is no object, as {record.GetType().Name} needs.");

        var contract = Contract(record.GetType(), serializer);
        var seen = new HashSet<string>();
        while (ReadPastComments(reader) && reader.TokenType == JsonToken.PropertyName)
        {
            var name = (string)reader.Value!;
            var member = contract.Properties.GetProperty(name, StringComparison.Ordinal);
            ReadPastComments(reader);
            // The first of two equal names wins: a 1 followed by a 2 leaves 1. Unknown names fail
            // only for authored text and are otherwise skipped with their whole value.
            if (member is { Ignored: false } && seen.Add(name))
                ReadMember(reader, record, member, serializer);
            else if (reader is AuthoredJsonReader)
                throw new JsonSerializationException($"There is no '{reader.Path}'.");
            else
                reader.Skip();
        }

        // The loop also stops when the text runs out.
        if (reader.TokenType != JsonToken.EndObject)
            throw new JsonSerializationException($"'{reader.Path}' does not end.");

        foreach (var callback in contract.OnDeserializedCallbacks)
            callback(record, serializer.Context);
    }

    static void ReadMember(JsonReader reader, object record, JsonProperty member, JsonSerializer serializer)
    {
        var type = member.PropertyType!;
        // Null can't be stored here, so an int field that defaults to 5 stays 5.
        if (reader.TokenType == JsonToken.Null && type.IsValueType && Nullable.GetUnderlyingType(type) is null)
            return;

        var values = member.ValueProvider!;
        if (reader.TokenType == JsonToken.StartObject && values.GetValue(record) is { } present && IsRecord(present.GetType(), serializer))
        {
            Fill(reader, present, serializer);
            // GetValue boxed a copy of the struct, so the filled copy must be stored back.
            if (type.IsValueType)
                values.SetValue(record, present);
        }
        else
        {
            // The present value isn't passed on, so a list is replaced: default [1, 2] and text
            // [3] give [3].
            values.SetValue(record, serializer.Deserialize(reader, type));
        }
    }

    static bool ReadPastComments(JsonReader reader)
    {
        while (reader.Read())
            if (reader.TokenType != JsonToken.Comment)
                return true;

        return false;
    }

    static bool IsRecord(Type type, JsonSerializer serializer) =>
        serializer.ContractResolver.ResolveContract(type) is JsonObjectContract { Converter: JsonRecordReader };

    static JsonObjectContract Contract(Type type, JsonSerializer serializer) =>
        (JsonObjectContract)serializer.ContractResolver.ResolveContract(type);
}
