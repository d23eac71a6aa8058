using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>
/// Records as JSON: their public fields by exact name, inherited ones first. What a text leaves out keeps the value
/// that the constructor gave; what the record doesn't know is ignored. Malformed text throws a <see cref="JsonException"/>.
/// </summary>
public static class Json
{
    /// <summary>The longest text that <see cref="ReadStrict{T}"/> and <see cref="ReadDocument"/> accept.</summary>
    public const int MaxLength = 4 * 1024 * 1024;

    const int MaxDepth = 64;

    static readonly JsonSerializer serializer = JsonSerializer.Create(new JsonSerializerSettings
    {
        ContractResolver = new JsonContracts(),
        DateParseHandling = DateParseHandling.None,
        MaxDepth = MaxDepth,
    });

    /// <summary>The record as one line of JSON, or indented for people to read.</summary>
    public static string Write(object? record, bool indented = false)
    {
        var text = new StringWriter();
        using var writer = new JsonTextWriter(text);
        writer.Formatting = indented ? Formatting.Indented : Formatting.None;
        serializer.Serialize(writer, record);
        return text.ToString();
    }

    /// <summary>The record in the text; <c>null</c> when the text is empty or says <c>null</c>.</summary>
    public static T? Read<T>(string text) => serializer.Deserialize<T>(Reader(text));

    /// <inheritdoc cref="Read{T}(string)"/>
    public static object? Read(string text, Type type) => serializer.Deserialize(Reader(text), type);

    /// <summary>The record in a part of a document.</summary>
    public static T? Read<T>(JToken part) => part.ToObject<T>(serializer);

    /// <summary>Writes the members of the text over a record that exists; the others keep their values.</summary>
    public static void ReadInto(string text, object record)
    {
        using var reader = Reader(text);
        if (reader.Read() && reader.TokenType != JsonToken.Null)
            JsonRecordReader.Fill(reader, record, serializer);
    }

    /// <summary>
    /// For text from outside: besides what <see cref="ReadDocument"/> refuses, every member must be there, be known and
    /// be of the field's own kind.
    /// </summary>
    public static T ReadStrict<T>(string text, int maxDepth = MaxDepth) where T : class
    {
        var document = ReadDocument(text, maxDepth);
        var record = Read<T>(document)!;
        RequireSameShape(document, JToken.FromObject(record, serializer));
        return record;
    }

    /// <summary>
    /// For hand-edited files: members may be omitted, but null or unknown ones are rejected as mistakes,
    /// as is everything that <see cref="ReadDocument"/> rejects.
    /// </summary>
    public static T ReadAuthored<T>(string text) where T : class
    {
        RequireLength(text);
        using var reader = new AuthoredJsonReader(text) { DateParseHandling = DateParseHandling.None, MaxDepth = MaxDepth };
        var record = serializer.Deserialize<T>(reader) ?? throw new JsonReaderException("The text is empty.");
        RequireEnd(reader);
        return record;
    }

    /// <summary>
    /// The text as a document whose members can be looked up. Refuses a member that occurs twice, anything after the
    /// object, and texts too long or too deep.
    /// </summary>
    public static JObject ReadDocument(string text, int maxDepth = MaxDepth)
    {
        RequireLength(text);
        using var reader = Reader(text);
        reader.MaxDepth = maxDepth;
        var document = JObject.Load(reader, new JsonLoadSettings { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error });
        RequireEnd(reader);
        return document;
    }

    static JsonTextReader Reader(string text) =>
        new(new StringReader(text)) { DateParseHandling = DateParseHandling.None, MaxDepth = MaxDepth };

    static void RequireLength(string text)
    {
        if (text.Length > MaxLength)
            throw new JsonReaderException($"The text is longer than {MaxLength} characters.");
    }

    static void RequireEnd(JsonTextReader reader)
    {
        if (reader.Read())
            throw new JsonReaderException("Something follows the object.");
    }

    /// <summary>A completely read record serialises to the same members and types.</summary>
    static void RequireSameShape(JToken given, JToken written)
    {
        var same = (given, written) switch
        {
            (JObject a, JObject b) => a.Count == b.Count && a.Properties().All(member => b.ContainsKey(member.Name)),
            (JArray a, JArray b) => a.Count == b.Count,
            _ => given.Type == written.Type || (given.Type, written.Type) is (JTokenType.Integer, JTokenType.Float),
        };
        if (!same)
            throw new JsonSerializationException($"'{given.Path}' has unknown or missing members or is of the wrong kind.");

        if (given is JObject members)
            foreach (var member in members.Properties())
                RequireSameShape(member.Value, written[member.Name]!);
        else
            foreach (var (a, b) in given.Children().Zip(written.Children()))
                RequireSameShape(a, b);
    }
}
