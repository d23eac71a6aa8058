using System.Buffers;
using System.Buffers.Binary;
using System.Text;

namespace Engine;

/// <summary>A growing write buffer with variable-length integers. Its memory is shared with the next one.</summary>
sealed class ByteBuffer : IDisposable
{
    /// <summary>Enough for the save of a late game.</summary>
    const int FirstLength = 64 << 10;

    byte[] bytes = ArrayPool<byte>.Shared.Rent(FirstLength);
    int length;

    public ReadOnlySpan<byte> Written => bytes.AsSpan(0, length);

    public void WriteByte(byte value)
    {
        if (length == bytes.Length)
            Grow(length * 2);

        bytes[length++] = value;
    }

    public void WriteCount(int value) => WriteNumber((uint)value);

    public void WriteInteger(long value) => WriteNumber((ulong)((value << 1) ^ (value >> 63)));

    public void WriteSingle(float value) => BinaryPrimitives.WriteSingleLittleEndian(Next(sizeof(float)), value);

    public void WriteDouble(double value) => BinaryPrimitives.WriteDoubleLittleEndian(Next(sizeof(double)), value);

    /// <summary>Writes ticks and kind, so the value doesn't shift with the time zone.</summary>
    public void WriteDate(DateTime value) => BinaryPrimitives.WriteInt64LittleEndian(Next(sizeof(long)), value.Ticks | ((long)value.Kind << 62));

    public void Write(ReadOnlySpan<byte> value) => value.CopyTo(Next(value.Length));

    public void WriteAscii(string value) => Encoding.ASCII.GetBytes(value, Next(value.Length));

    public void Dispose()
    {
        ArrayPool<byte>.Shared.Return(bytes);
        (bytes, length) = ([], 0);
    }

    void Grow(int least)
    {
        var larger = ArrayPool<byte>.Shared.Rent(least);
        Written.CopyTo(larger);
        ArrayPool<byte>.Shared.Return(bytes);
        bytes = larger;
    }

    void WriteNumber(ulong value)
    {
        for (; value >= 128; value >>= 7)
            WriteByte((byte)(value | 128));

        WriteByte((byte)value);
    }

    Span<byte> Next(int count)
    {
        if (bytes.Length - length < count)
            Grow(Math.Max(bytes.Length * 2, length + count));

        length += count;
        return bytes.AsSpan(length - count, count);
    }
}
