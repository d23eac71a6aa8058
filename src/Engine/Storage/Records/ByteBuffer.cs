using System.Buffers.Binary;
using System.Text;

namespace Engine;

/// <summary>A growing write buffer with variable-length integers.</summary>
sealed class ByteBuffer(int capacity = 4096)
{
    byte[] bytes = GC.AllocateUninitializedArray<byte>(capacity);
    int length;

    public ReadOnlySpan<byte> Written => bytes.AsSpan(0, length);

    public void WriteByte(byte value)
    {
        if (length == bytes.Length)
            Array.Resize(ref bytes, length * 2);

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

    void WriteNumber(ulong value)
    {
        for (; value >= 128; value >>= 7)
            WriteByte((byte)(value | 128));

        WriteByte((byte)value);
    }

    Span<byte> Next(int count)
    {
        if (bytes.Length - length < count)
            Array.Resize(ref bytes, Math.Max(bytes.Length * 2, length + count));

        length += count;
        return bytes.AsSpan(length - count, count);
    }
}
