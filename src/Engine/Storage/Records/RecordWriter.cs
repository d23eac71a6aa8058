/*
 * Turns an object graph into three blocks. The values are written first, into their own buffer,
 * because that walk finds out which texts and types occur. TypeTable then adds the names of types
 * and fields to the texts, so WriteTexts has to run after it. Objects, types and texts are
 * numbered when first met, and later uses write the number. The numbers and both buffers live as
 * long as the writer.
 */
using System.Collections;
using System.Runtime.InteropServices;
using System.Runtime.Serialization;
using System.Text;

namespace Engine;

/// <summary>Writes one graph: its texts and types first, each once, then the values.</summary>
sealed class RecordWriter(RecordFormat format) : IDisposable
{
    public const int MaxDepth = 40;

    readonly ByteBuffer values = new();
    readonly ByteBuffer whole = new();
    readonly Dictionary<string, int> texts = [];
    readonly Dictionary<StoredType, int> types = [];
    readonly Dictionary<object, int> objects = new(ReferenceEqualityComparer.Instance);
    int depth;

    /// <summary>The content of a file. It is only valid until the writer is disposed.</summary>
    public ReadOnlySpan<byte> Write(object record)
    {
        WriteReference(record);
        using var typeTable = TypeTable();
        WriteTexts(whole);
        whole.Write(typeTable.Written);
        whole.Write(values.Written);
        return whole.Written;
    }

    public void Dispose()
    {
        values.Dispose();
        whole.Dispose();
    }

    void WriteValue(in StoredValue place, object? value)
    {
        if (place.IsOptional)
        {
            values.WriteByte(value is null ? (byte)0 : (byte)1);
            if (value is null)
                return;
        }

        switch (place.Shape & ~Shape.Optional)
        {
            case Shape.Integer: values.WriteInteger(ToInteger(place.Code, value!)); break;
            case Shape.Single: values.WriteSingle((float)value!); break;
            case Shape.Double: values.WriteDouble((double)value!); break;
            case Shape.Date: values.WriteDate((DateTime)value!); break;
            // 0 stands for null, so text number 0 is written as 1.
            case Shape.Text: values.WriteCount(value is null ? 0 : TextNumber((string)value) + 1); break;
            default: WriteReference(value); break;
        }
    }

    /// <summary>
    /// Unboxing needs the exact type, so the value is cast by its code; a boxed enum can be cast to
    /// its underlying type. The others, such as Char or UInt32, go through Convert and fit in a
    /// long.
    /// </summary>
    static long ToInteger(TypeCode code, object value) => code switch
    {
        TypeCode.Int32 => (int)value,
        TypeCode.Boolean => (bool)value ? 1 : 0,
        TypeCode.Byte => (byte)value,
        TypeCode.Int64 => (long)value,
        _ => Convert.ToInt64(value),
    };

    /// <summary>
    /// Writes 0 for null, an even number for an object met before, and an odd one for a new object,
    /// followed by its content. If the first object has type 0, it writes 1; meeting it again
    /// writes (0 + 1) &lt;&lt; 1 = 2.
    /// </summary>
    void WriteReference(object? value)
    {
        if (value is null)
        {
            values.WriteCount(0);
            return;
        }

        ref var number = ref CollectionsMarshal.GetValueRefOrAddDefault(objects, value, out var isKnown);
        if (isKnown)
        {
            values.WriteCount((number + 1) << 1);
            return;
        }

        // Set before the content is written, so that a cycle finds a valid number, and because
        // nested calls add entries, after which the reference into the dictionary can't be relied
        // on.
        number = objects.Count - 1;
        // Counts the objects on the current path, not in total: level 40 passes, level 41 throws.
        if (++depth > MaxDepth)
            throw new SerializationException($"The record is nested deeper than {MaxDepth} levels.");

        var type = format.TypeOf(value);
        values.WriteCount((TypeNumber(type) << 1) | 1);
        WriteContent(type, value);
        depth--;
    }

    void WriteContent(StoredType type, object value)
    {
        switch (type.Kind)
        {
            case StoredKind.Record:
                // Neither names nor a count are written here; the type table holds them in this
                // same order.
                foreach (var field in type.Fields)
                    WriteValue(field.Value, field.Get(value));

                break;

            case StoredKind.Map:
                var map = (IDictionary)value;
                values.WriteCount(map.Count);
                foreach (DictionaryEntry entry in map)
                {
                    WriteValue(type.Key, entry.Key);
                    WriteValue(type.Element, entry.Value);
                }

                break;

            default:
                var list = (IList)value;
                values.WriteCount(list.Count);
                for (var i = 0; i < list.Count; i++)
                    WriteValue(type.Element, list[i]);

                break;
        }
    }

    int TextNumber(string text) => NumberOf(texts, text);

    int TypeNumber(StoredType type) => NumberOf(types, type);

    /// <summary>
    /// Numbers start at 0 in order of first use. Nothing is removed, so Keys gives the same order
    /// and an entry's position in its table is its number.
    /// </summary>
    static int NumberOf<T>(Dictionary<T, int> numbers, T key) where T : notnull
    {
        ref var number = ref CollectionsMarshal.GetValueRefOrAddDefault(numbers, key, out var isKnown);
        if (!isKnown)
            number = numbers.Count - 1;

        return number;
    }

    ByteBuffer TypeTable()
    {
        var table = new ByteBuffer();
        table.WriteCount(types.Count);
        foreach (var type in types.Keys)
        {
            table.WriteByte((byte)type.Kind);
            if (type.Kind != StoredKind.Record)
            {
                // A list or array has a default Key, so its key shape is written as 0.
                table.WriteByte((byte)type.Key.Shape);
                table.WriteByte((byte)type.Element.Shape);
                continue;
            }

            table.WriteCount(TextNumber(type.Name));
            table.WriteCount(type.Fields.Length);
            foreach (var field in type.Fields)
            {
                table.WriteCount(TextNumber(field.Name));
                table.WriteByte((byte)field.Value.Shape);
            }
        }

        return table;
    }

    void WriteTexts(ByteBuffer target)
    {
        target.WriteCount(texts.Count);
        foreach (var text in texts.Keys)
        {
            var isAscii = Ascii.IsValid(text);
            // The lowest bit tells the encoding, the others the length in chars: "abc" gives 3 <<
            // 1 | 1 = 7, while "é" gives 2, followed by two UTF-16 bytes.
            target.WriteCount((text.Length << 1) | (isAscii ? 1 : 0));
            if (isAscii)
                target.WriteAscii(text);
            else
                target.Write(MemoryMarshal.AsBytes(text.AsSpan()));
        }
    }
}
