using System.Buffers.Binary;
using System.Runtime.Serialization;

namespace Engine;

/// <summary>Reads what <see cref="ByteBuffer"/> wrote, and never beyond its end.</summary>
sealed class ByteReader(byte[] bytes)
{
    public int Position { get; set; }

    public bool IsAtEnd => Position == bytes.Length;

    public static SerializationException Damaged(string how) => new($"The saved record {how}.");

    public float ReadSingle() => BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float)));

    public double ReadDouble() => BinaryPrimitives.ReadDoubleLittleEndian(Take(sizeof(double)));

    public DateTime ReadDate()
    {
        var stored = BinaryPrimitives.ReadInt64LittleEndian(Take(sizeof(long)));
        var (ticks, kind) = (stored & ~(3L << 62), (DateTimeKind)(stored >>> 62));
        return ticks <= DateTime.MaxValue.Ticks && Enum.IsDefined(kind) ? new DateTime(ticks, kind) : throw Damaged("has an impossible date");
    }

    /// <summary>A number of elements. Each takes at least a byte, so a longer list than the file can't be asked for.</summary>
    public int ReadLength() => ReadCount() is var count && count <= bytes.Length - Position ? count : throw Damaged("ends too early");

    public int ReadCount() => ReadNumber() is <= int.MaxValue and var count ? (int)count : throw Damaged("has an impossible count");

    public long ReadInteger()
    {
        var number = ReadNumber();
        return (long)(number >> 1) ^ -(long)(number & 1);
    }

    ulong ReadNumber()
    {
        var number = 0UL;
        for (var shift = 0; shift < 64; shift += 7)
        {
            var part = ReadByte();
            number |= (ulong)(part & 127) << shift;
            if (part < 128)
                return number;
        }

        throw Damaged("has an endless number");
    }

    public byte ReadByte() => Take(1)[0];

    public ReadOnlySpan<byte> Take(int count)
    {
        if ((uint)count > bytes.Length - Position)
            throw Damaged("ends too early");

        Position += count;
        return bytes.AsSpan(Position - count, count);
    }
}
