using System.Buffers.Binary;
using System.Runtime.Serialization;

namespace Engine;

/// <summary>
/// Records as bytes, for saves: the whole graph with every field, shared references and all. It creates only types that
/// the roots can reach, without running constructors: a field that an older save lacks stays 0, false or null, one that the
/// record no longer has is skipped. Fields are matched by name, so one that changes its type needs a new name.
/// </summary>
/// <remarks>Anything but a whole, undamaged save of known records is a <see cref="SerializationException"/>.</remarks>
public sealed class RecordFormat
{
    const int HeaderLength = 8;

    readonly Dictionary<Type, StoredType> types = [];
    readonly Dictionary<string, StoredType> records = [];

    /// <param name="roots">The records that files begin with, and those that only stand in a field of a base type.</param>
    public RecordFormat(params IEnumerable<Type> roots)
    {
        foreach (var root in roots)
            Learn(root);
    }

    static ReadOnlySpan<byte> Mark => "QR01"u8;

    public byte[] Write(object record) => Seal(new RecordWriter(this).Write(record));

    internal static byte[] Seal(ReadOnlySpan<byte> content)
    {
        var bytes = new byte[HeaderLength + content.Length];
        Mark.CopyTo(bytes);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes.AsSpan(Mark.Length), Checksum(content));
        content.CopyTo(bytes.AsSpan(HeaderLength));
        return bytes;
    }

    /// <summary>The record that the bytes hold, of whichever known type it is.</summary>
    public object Read(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length < HeaderLength || !bytes.StartsWith(Mark))
            throw new SerializationException("These bytes are no saved record.");

        var content = bytes[HeaderLength..];
        if (BinaryPrimitives.ReadUInt32LittleEndian(bytes[Mark.Length..]) != Checksum(content))
            throw new SerializationException("The saved record is damaged.");

        return new RecordReader(this, content.ToArray()).Read();
    }

    internal StoredType TypeOf(object value) =>
        types.GetValueOrDefault(value.GetType()) ?? throw new SerializationException($"{value.GetType()} is no known record type.");

    internal StoredType? TypeOf(Type type) => types.GetValueOrDefault(type);

    internal StoredType? Record(string name) => records.GetValueOrDefault(name);

    void Learn(Type type)
    {
        if (StoredValue.IsPlain(type) || types.ContainsKey(type))
            return;

        var stored = types[type] = new StoredType(type);
        if (stored.Kind == StoredKind.Record)
            records.Add(stored.Name, stored);

        foreach (var part in stored.PartTypes)
            Learn(part);
    }

    static uint Checksum(ReadOnlySpan<byte> content)
    {
        var sum = uint.MaxValue;
        for (; content.Length >= sizeof(ulong); content = content[sizeof(ulong)..])
            sum = BitOperations.Crc32C(sum, BinaryPrimitives.ReadUInt64LittleEndian(content));

        foreach (var single in content)
            sum = BitOperations.Crc32C(sum, single);

        return ~sum;
    }
}
