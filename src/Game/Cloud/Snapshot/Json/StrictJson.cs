/*
 * Converts listed records to JSON and back, and rejects whatever doesn't fit their fields exactly.
 * The constructor looks up each record's fields once, and both directions go by that table.
 * Writing walks the object through WriteValue and WriteRecord. Reading parses the text to a tree,
 * lets the caller upgrade it, and builds the object through ReadRecord and ReadValue, which call
 * each other for nested data. WriteLike writes to a tree too, so that it can drop members that the
 * source lacks. Parser and overflow errors come out of Read as InvalidDataException.
 */
using System.Collections;
using System.Collections.Frozen;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Reads and writes a fixed set of records. A text holds exactly the listed members in the listed order; a text that is read may have
/// them in any order, but must have all of them, no others, and each of its own kind and within its limits. Records are made without
/// their constructors, so that all they hold comes from the text.
/// </summary>
/// <remarks>Members are texts, flags, 32 and 64 bit integers, enumerations, 32 bit floats, listed records, and lists or arrays of these.</remarks>
sealed class StrictJson
{
    /// <summary>
    /// Counted in characters of the whole text, both for reading and for writing.
    /// </summary>
    public const int MaxLength = 4 * 1024 * 1024;

    const int MaxListLength = 16_384;

    readonly StrictJsonErrors errors;
    /// <summary>
    /// Holds for texts without a limit of their own; those with one go through ReadText instead.
    /// </summary>
    readonly int maxTextLength;
    readonly int maxDepth;
    readonly FrozenDictionary<Type, (StrictRecord Rules, FieldInfo[] Fields)> records;

    /// <param name="maxTextLength">The longest text that a member can hold.</param>
    public StrictJson(StrictJsonErrors errors, int maxTextLength, StrictRecord[] records, int maxDepth = 24)
    {
        (this.errors, this.maxTextLength, this.maxDepth) = (errors, maxTextLength, maxDepth);
        // The order that FindFields returns is the order in which members are written.
        this.records = records.ToFrozenDictionary(
            static record => record.Type, record => (record, record.FindFields(errors.ContractChanged)));
    }

    /// <summary>The members of a listed record, in the order of the text.</summary>
    public ReadOnlySpan<FieldInfo> FieldsOf(Type record) => Find(record).Fields;

    /// <exception cref="InvalidDataException">The text is too long, or the record isn't listed.</exception>
    public string Write(object record)
    {
        var text = new StringWriter(CultureInfo.InvariantCulture);
        // The writer is closed before the text is taken, so nothing is left in its buffer.
        using (var writer = new JsonTextWriter(text))
            WriteValue(writer, record);

        return Limited(text.ToString());
    }

    /// <summary>Writes a record that was read from the source, without the additions that the source lacks.</summary>
    public string WriteLike(object record, string source)
    {
        using var writer = new JTokenWriter();
        WriteValue(writer, record);
        // Parsing the source again shows which members it had; the record itself no longer tells.
        RemoveAdditions(writer.Token!, ParseObject(source), record.GetType());
        return Limited(writer.Token!.ToString(Formatting.None));
    }

    /// <param name="upgrade">Completes a text of an older format before it is checked.</param>
    /// <exception cref="InvalidDataException">The text breaks a rule.</exception>
    public T Read<T>(string? json, Action<JObject>? upgrade = null) where T : class
    {
        // The length is checked before parsing, so an oversized text costs no tree.
        if (string.IsNullOrWhiteSpace(json) || json.Length > MaxLength)
            throw new InvalidDataException(errors.Size);

        try
        {
            // The upgrade runs inside the try block, so its JSON and overflow errors are converted
            // too.
            var document = ParseObject(json);
            upgrade?.Invoke(document);
            return (T)ReadRecord(document, typeof(T));
        }
        catch (JsonException error)
        {
            throw new InvalidDataException(errors.Malformed, error);
        }
        catch (OverflowException error)
        {
            throw new InvalidDataException(errors.OutOfRange, error);
        }
    }

    /// <summary>A deep copy of the listed members.</summary>
    public T Copy<T>(T record) where T : class => Read<T>(Write(record));

    /// <summary>
    /// Gives int for both int[] and List&lt;int&gt;, and null for anything that isn't a list, which
    /// callers then treat as a record.
    /// </summary>
    static Type? ElementOf(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0]
        : null;

    JObject ParseObject(string json)
    {
        // Date parsing is off because a text that looks like a date would otherwise become a date
        // value and fail the text check in ReadValue. Multiple content is allowed so that HasMore
        // can read on past the first object.
        using var reader = new JsonTextReader(new StringReader(json))
        {
            DateParseHandling = DateParseHandling.None,
            MaxDepth = maxDepth,
            SupportMultipleContent = true,
        };
        // A repeated name such as {"a":1,"a":2} is an error; by default the last one would win.
        var document = JObject.Load(reader, new JsonLoadSettings { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error });
        return HasMore(reader) ? throw new InvalidDataException(errors.Trailing) : document;
    }

    /// <summary>
    /// Only white space may follow the object. Unreadable text after it counts as more content, so
    /// it is reported as trailing data and not as malformed.
    /// </summary>
    static bool HasMore(JsonTextReader reader)
    {
        try
        {
            return reader.Read();
        }
        catch (JsonReaderException)
        {
            return true;
        }
    }

    string Limited(string text) => text.Length <= MaxLength ? text : throw new InvalidDataException(errors.TooLong);

    (StrictRecord Rules, FieldInfo[] Fields) Find(Type type) =>
        records.TryGetValue(type, out var record) ? record : throw new InvalidDataException(errors.UnknownType);

    void WriteValue(JsonWriter writer, object? value)
    {
        switch (value)
        {
            case null or string or bool or int or long or float:
                writer.WriteValue(value);
                break;
            // Enumerations are written as numbers, the form that ReadInteger demands.
            case Enum number:
                writer.WriteValue(Convert.ToInt64(number, CultureInfo.InvariantCulture));
                break;
            case IList list:
                writer.WriteStartArray();
                foreach (var entry in list)
                    WriteValue(writer, entry);
                writer.WriteEndArray();
                break;
            // Whatever is left must be a listed record; a double, for example, ends in the unknown
            // type error.
            default:
                WriteRecord(writer, value);
                break;
        }
    }

    void WriteRecord(JsonWriter writer, object record)
    {
        var (rules, fields) = Find(record.GetType());
        writer.WriteStartObject();
        foreach (var field in fields)
        {
            var value = field.GetValue(record);
            // An omitted member leaves no name in the text, so reading depends on Complete running
            // before the members are counted.
            if (rules.IsOmitted(field, value))
                continue;

            writer.WritePropertyName(field.Name);
            WriteValue(writer, value);
        }

        writer.WriteEndObject();
    }

    /// <summary>
    /// Walks both trees side by side. If the source is {"a":1} and b is a later addition, b is
    /// removed from the written record. Where the shapes differ, the written part stays as it is.
    /// </summary>
    void RemoveAdditions(JToken written, JToken source, Type type)
    {
        if (written is JArray entries && source is JArray sourceEntries && ElementOf(type) is { } element)
        {
            // Entries are paired by position; those beyond the shorter list are left alone.
            foreach (var (entry, sourceEntry) in entries.Zip(sourceEntries))
                RemoveAdditions(entry, sourceEntry, element);
        }
        else if (written is JObject record && source is JObject sourceRecord && records.TryGetValue(type, out var known))
        {
            foreach (var addition in known.Rules.MissingIn(sourceRecord))
                record.Remove(addition.Name);

            foreach (var field in known.Fields)
            {
                if (record[field.Name] is { } member && sourceRecord[field.Name] is { } sourceMember)
                    RemoveAdditions(member, sourceMember, field.FieldType);
            }
        }
    }

    object? ReadValue(JToken token, Type type)
    {
        if (token.Type == JTokenType.Null)
        {
            // Numbers, flags and enumerations can't be null, nor can records whose rules require
            // them. Texts, lists and other records can.
            var canBeNull = !type.IsValueType && !(records.TryGetValue(type, out var record) && record.Rules.IsRequired);
            return canBeNull ? null : throw new InvalidDataException(errors.Null);
        }

        if (type == typeof(string))
            return token is JValue { Value: string text } && text.Length <= maxTextLength ? text : throw new InvalidDataException(errors.Text);

        if (type == typeof(bool))
            return token is JValue { Value: bool flag } ? flag : throw new InvalidDataException(errors.Flag);

        if (type == typeof(float))
            return ReadNumber(token);

        if (type == typeof(int) || type == typeof(long) || type.IsEnum)
            return ReadInteger(token, type);

        return ElementOf(type) is { } element ? ReadList(token, type, element) : ReadRecord(token, type);
    }

    object ReadInteger(JToken token, Type type)
    {
        if (token.Type != JTokenType.Integer)
            throw new InvalidDataException(errors.Integer);

        // A number beyond 64 bits isn't held as a long.
        var number = ((JValue)token).Value is long value ? value : throw new OverflowException();
        // The cast to object keeps an int boxed as int. Without it both branches would become
        // long, which can't be set to an int field. The checked conversion makes 2147483648 an
        // overflow, which Read reports as out of range.
        if (!type.IsEnum)
            return type == typeof(int) ? (object)checked((int)number) : number;

        // Converting to the underlying type can overflow as well, such as 256 for an enumeration
        // based on byte.
        var member = Enum.ToObject(type, Convert.ChangeType(number, Enum.GetUnderlyingType(type), CultureInfo.InvariantCulture));
        // A number without a named member is refused, also when it is a combination of flags.
        return Enum.IsDefined(type, member) ? member : throw new InvalidDataException(errors.Enumeration);
    }

    float ReadNumber(JToken token)
    {
        // Whole numbers are accepted, so 1 is read as 1f. Quoted numbers are refused here, though
        // the cast below would convert them.
        if (token.Type is not (JTokenType.Integer or JTokenType.Float))
            throw new InvalidDataException(errors.Number);

        // A value beyond the range of float, such as 1e300, becomes infinite in the cast and is
        // refused.
        var number = (float)token;
        return float.IsFinite(number) ? number : throw new InvalidDataException(errors.InfiniteNumber);
    }

    IList ReadList(JToken token, Type type, Type element)
    {
        if (token is not JArray { Count: <= MaxListLength } entries)
            throw new InvalidDataException(errors.List);

        // An array gets its full length now and is filled by index; a list starts empty and grows.
        var list = type.IsArray ? Array.CreateInstance(element, entries.Count) : (IList)Activator.CreateInstance(type)!;
        for (var i = 0; i < entries.Count; i++)
        {
            // With a message for null entries, a null is refused whatever the element type.
            // Without one, ReadValue decides by type.
            if (entries[i].Type == JTokenType.Null && errors.NullEntry is { } error)
                throw new InvalidDataException(error);

            var entry = ReadValue(entries[i], element);
            if (type.IsArray)
                list[i] = entry;
            else
                list.Add(entry);
        }

        return list;
    }

    object ReadRecord(JToken token, Type type)
    {
        if (token is not JObject document || !records.TryGetValue(type, out var known))
            throw new InvalidDataException(errors.Members);

        known.Rules.Complete(document);
        // Equal counts, together with the lookup of every field below, prove that the names match
        // exactly. A misspelt member passes the count but then leaves a field without its member.
        if (document.Count != known.Fields.Length)
            throw new InvalidDataException(errors.Members);

        var record = RuntimeHelpers.GetUninitializedObject(type);
        foreach (var field in known.Fields)
        {
            // A JSON null is still a token, so this throws only if the name is absent.
            var member = document[field.Name] ?? throw new InvalidDataException(errors.MissingMember + field.Name);
            field.SetValue(record, known.Rules.LimitOf(field) is { } limit ? ReadText(member, limit) : ReadValue(member, field.FieldType));
        }

        return record;
    }

    /// <summary>
    /// A null or a text of spaces passes only if the limit allows blanks. Otherwise it reaches the
    /// last arm and gets the limit's own message, as does a text that is too long.
    /// </summary>
    static string? ReadText(JToken token, StrictText limit) => token switch
    {
        { Type: JTokenType.Null } when limit.CanBeBlank => null,
        JValue { Value: string text } when text.Length <= limit.MaxLength && (limit.CanBeBlank || !string.IsNullOrWhiteSpace(text)) => text,
        _ => throw new InvalidDataException(limit.Error),
    };
}
