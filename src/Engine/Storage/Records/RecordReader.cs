using System.Collections;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using static Engine.ByteReader;

namespace Engine;

/// <summary>Reads what <see cref="RecordWriter"/> wrote, also where the records have changed since.</summary>
sealed class RecordReader(RecordFormat format, byte[] content)
{
    readonly ByteReader bytes = new(content);
    readonly List<FileObject> objects = [];
    string[] texts = [];
    FileType[] types = [];
    int next;
    int depth;

    public object Read()
    {
        texts = ReadTexts();
        types = ReadTypes();
        var record = ReadReference(typeof(object)) ?? throw Damaged("holds nothing");
        if (!bytes.IsAtEnd)
            throw Damaged("goes on after its end");

        return record;
    }

    object? ReadValue(in StoredValue slot)
    {
        if (slot.IsOptional && bytes.ReadByte() == 0)
            return null;

        return (slot.Shape & ~Shape.Optional) switch
        {
            Shape.Integer => ToType(slot, bytes.ReadInteger()),
            Shape.Single => bytes.ReadSingle(),
            Shape.Double => bytes.ReadDouble(),
            Shape.Date => bytes.ReadDate(),
            Shape.Text => ReadText(),
            _ => ReadReference(slot.Type),
        };
    }

    void SkipValue(Shape shape)
    {
        if (shape.HasFlag(Shape.Optional) && bytes.ReadByte() == 0)
            return;

        switch (shape & ~Shape.Optional)
        {
            case Shape.Integer: bytes.ReadInteger(); break;
            case Shape.Single: bytes.ReadSingle(); break;
            case Shape.Double or Shape.Date: bytes.ReadDouble(); break;
            case Shape.Text: ReadText(); break;
            case Shape.Reference: ReadReference(expected: null); break;
            default: throw Damaged($"has a value of shape {shape}");
        }
    }

    /// <summary>Reads an object reference; without an expected type it is skipped.</summary>
    object? ReadReference(Type? expected)
    {
        var head = bytes.ReadCount();
        if (head == 0)
            return null;

        var value = (head & 1) == 0 ? ReadBackReference((head >> 1) - 1, expected) : ReadObject(TypeAt(head >> 1), next++, expected);
        if (expected is not null && !expected.IsInstanceOfType(value))
            throw Damaged($"has a {value?.GetType()} where a {expected} belongs");

        return value;
    }

    object? ReadBackReference(int number, Type? expected)
    {
        if (number >= objects.Count)
            throw Damaged("refers to an object that comes later");
        if (expected is null || objects[number].Value is not null)
            return objects[number].Value;

        // It was skipped as part of a removed field, so it is read now.
        var (here, after) = (bytes.Position, next);
        (bytes.Position, next) = (objects[number].Position, number + 1);
        var value = ReadObject(objects[number].Type, number, expected);
        (bytes.Position, next) = (here, after);
        return value;
    }

    object? ReadObject(FileType type, int number, Type? expected)
    {
        if (number == objects.Count)
            objects.Add(new FileObject(type, bytes.Position));
        if (++depth > RecordWriter.MaxDepth)
            throw Damaged("is nested too deeply");

        var value = objects[number].Value;
        if (expected is null || value is not null)
            SkipContent(type);
        else
            value = ReadContent(type, number, expected);

        depth--;
        return value;
    }

    void SkipContent(FileType type)
    {
        if (type.Kind == StoredKind.Record)
        {
            foreach (var (_, shape) in type.Fields)
                SkipValue(shape);

            return;
        }

        for (var left = bytes.ReadLength(); left > 0; left--)
        {
            if (type.Kind == StoredKind.Map)
                SkipValue(type.Key);

            SkipValue(type.Element);
        }
    }

    object ReadContent(FileType type, int number, Type expected)
    {
        var stored = type.Record ?? format.TypeOf(expected);
        if (stored is null || stored.Type.IsAbstract || stored.Kind != type.Kind || stored.Key.Shape != type.Key || stored.Element.Shape != type.Element)
            throw Damaged($"has a {type.Name} where a {expected} belongs");

        return stored.Kind switch
        {
            StoredKind.Record => ReadRecord(type, stored, number),
            StoredKind.Map => ReadMap(stored, number),
            _ => ReadList(stored, number),
        };
    }

    object ReadRecord(FileType type, StoredType stored, int number)
    {
        var record = Remember(number, RuntimeHelpers.GetUninitializedObject(stored.Type));
        foreach (var (field, shape) in type.Fields)
        {
            if (field is null)
                SkipValue(shape);
            else if (shape != Shape.Integer)
                SetUnlessNull(field, record, ReadValue(field.Value));
            else if (bytes.ReadInteger() is not 0 and var value)
                field.Set(record, ToType(field.Value, value));
        }

        return record;
    }

    /// <summary>A new record's fields are empty, and setting one costs more than reading it.</summary>
    static void SetUnlessNull(StoredField field, object record, object? value)
    {
        if (value is not null)
            field.Set(record, value);
    }

    object ReadMap(StoredType stored, int number)
    {
        var count = bytes.ReadLength();
        var map = (IDictionary)Remember(number, Activator.CreateInstance(stored.Type)!);
        for (var i = 0; i < count; i++)
            map[ReadValue(stored.Key) ?? throw Damaged("has an entry without key")] = ReadValue(stored.Element);

        return map;
    }

    object ReadList(StoredType stored, int number)
    {
        var count = bytes.ReadLength();
        if (stored.Kind == StoredKind.Array)
        {
            var array = Array.CreateInstance(stored.Element.Type, count);
            Remember(number, array);
            for (var i = 0; i < count; i++)
                array.SetValue(ReadValue(stored.Element), i);

            return array;
        }

        var list = (IList)Remember(number, stored.CreateList(count));
        for (var i = 0; i < count; i++)
            list.Add(ReadValue(stored.Element));

        return list;
    }

    object Remember(int number, object value)
    {
        objects[number] = objects[number] with { Value = value };
        return value;
    }

    static object ToType(in StoredValue slot, long value)
    {
        try
        {
            return slot.ToObject(value);
        }
        catch (OverflowException)
        {
            throw Damaged($"has the number {value} where a {slot.Type} belongs");
        }
    }

    string[] ReadTexts()
    {
        var read = new string[bytes.ReadLength()];
        for (var i = 0; i < read.Length; i++)
        {
            var head = bytes.ReadCount();
            var length = head >> 1;
            read[i] = (head & 1) == 1
                ? Encoding.ASCII.GetString(bytes.Take(length))
                : MemoryMarshal.Cast<byte, char>(bytes.Take(length * sizeof(char))).ToString();
        }

        return read;
    }

    FileType[] ReadTypes()
    {
        var read = new FileType[bytes.ReadLength()];
        for (var i = 0; i < read.Length; i++)
        {
            var kind = (StoredKind)bytes.ReadByte();
            if (kind != StoredKind.Record)
            {
                read[i] = new FileType(kind, kind.ToString(), null, [], (Shape)bytes.ReadByte(), (Shape)bytes.ReadByte());
                continue;
            }

            var name = TextAt(bytes.ReadCount());
            var stored = format.Record(name);
            read[i] = new FileType(kind, name, stored, ReadFields(stored));
        }

        return read;
    }

    (StoredField?, Shape)[] ReadFields(StoredType? record)
    {
        var fields = new (StoredField? Field, Shape Shape)[bytes.ReadLength()];
        for (var i = 0; i < fields.Length; i++)
        {
            var name = TextAt(bytes.ReadCount());
            fields[i] = (record?.Field(name, i), (Shape)bytes.ReadByte());
            if (fields[i].Field is { } field && field.Value.Shape != fields[i].Shape)
                throw Damaged($"has another kind of value in {record!.Name}.{field.Name}");
        }

        return fields;
    }

    string? ReadText() => bytes.ReadCount() is > 0 and var number ? TextAt(number - 1) : null;

    string TextAt(int number) => number < texts.Length ? texts[number] : throw Damaged("names a text that it doesn't hold");

    FileType TypeAt(int number) => number < types.Length ? types[number] : throw Damaged("names a type that it doesn't hold");

    /// <summary>A type as it was when the file was written.</summary>
    sealed record FileType(StoredKind Kind, string Name, StoredType? Record, (StoredField? Field, Shape Shape)[] Fields, Shape Key = default, Shape Element = default);

    /// <summary>An object in the file: its position, and its instance once created.</summary>
    readonly record struct FileObject(FileType Type, int Position, object? Value = null);
}
