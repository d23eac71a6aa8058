using System.Buffers.Binary;
using System.Runtime.Serialization;

namespace Engine;

/// <summary>
/// The binary save format: a whole object graph with all fields and shared references. It creates only types reachable from the
/// roots, without running constructors: a field missing in an older save stays 0, false or null, and a removed one is skipped.
/// Fields are matched by name, so one that changes its type needs a new name.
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
            Register(root);
    }

    static ReadOnlySpan<byte> Magic => "QR01"u8;

    public byte[] Write(object record)
    {
        using var writer = new RecordWriter(this);
        return Seal(writer.Write(record));
    }

    internal static byte[] Seal(ReadOnlySpan<byte> content)
    {
        var bytes = GC.AllocateUninitializedArray<byte>(HeaderLength + content.Length);
        Magic.CopyTo(bytes);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes.AsSpan(Magic.Length), Checksum(content));
        content.CopyTo(bytes.AsSpan(HeaderLength));
        return bytes;
    }

    /// <summary>The record that the bytes hold, of whichever known type it is.</summary>
    public object Read(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length < HeaderLength || !bytes.StartsWith(Magic))
            throw new SerializationException("These bytes are not a saved record.");

        var content = bytes[HeaderLength..];
        if (BinaryPrimitives.ReadUInt32LittleEndian(bytes[Magic.Length..]) != Checksum(content))
            throw new SerializationException("The saved record is damaged.");

        return new RecordReader(this, content.ToArray()).Read();
    }

    internal StoredType TypeOf(object value) =>
        types.GetValueOrDefault(value.GetType()) ?? throw new SerializationException($"{value.GetType()} is not a known record type.");

    internal StoredType? TypeOf(Type type) => types.GetValueOrDefault(type);

    internal StoredType? Record(string name) => records.GetValueOrDefault(name);

    void Register(Type type)
    {
        if (StoredValue.IsPlain(type) || types.ContainsKey(type))
            return;

        var stored = types[type] = new StoredType(type);
        if (stored.Kind == StoredKind.Record)
            records.Add(stored.Name, stored);

        foreach (var part in stored.PartTypes)
            Register(part);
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
