/*
 * Draws one coin at several sizes and packs the PNGs into an .ico and an .icns file. Write draws
 * every size through Draw and passes the results to ForWindows and ForMac, which build the bytes
 * in memory. The formats differ in layout: Windows wants a table of all pictures before the data
 * and little-endian numbers, macOS a header before each picture and big-endian lengths.
 */
using System.Buffers.Binary;
using System.Text;
using SkiaSharp;

namespace Gallery;

/// <summary>Draws the program's icon into the files that Windows and macOS read. Both hold one PNG for each size.</summary>
static class IconFiles
{
    /// <summary>Sides in pixels.</summary>
    static readonly int[] windowsSizes = [16, 24, 32, 48, 64, 128, 256];

    /// <summary>macOS names each size; those for dense screens have names of their own.</summary>
    static readonly (string Name, int Side)[] macSizes =
        [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic13", 256), ("ic08", 256), ("ic14", 512), ("ic09", 512), ("ic10", 1024)];

    /// <summary>
    /// Replaces existing files of these names; the folder must exist already.
    /// </summary>
    public static void Write(string folder)
    {
        var art = new CoinArt(7, 64);
        File.WriteAllBytes(Path.Combine(folder, "Vellacor.ico"), ForWindows([.. windowsSizes.Select(side => (side, Draw(art, side)))]));
        File.WriteAllBytes(Path.Combine(folder, "Vellacor.icns"), ForMac([.. macSizes.Select(size => (size.Name, Draw(art, size.Side)))]));
    }

    static byte[] Draw(Art art, int side)
    {
        using var pixels = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(pixels))
        {
            var bounds = art.Bounds;
            canvas.Clear(SKColors.Transparent);
            // The longer side fills the picture: bounds of 64 x 80 at side 32 give a scale of 0.4
            // and a drawing of 25.6 x 32, at the left edge.
            canvas.Scale(side / Math.Max(bounds.Width, bounds.Height));
            // Called after Scale, so it counts in the art's own units and moves the upper left
            // corner of its bounds to the origin.
            canvas.Translate(-bounds.Left, -bounds.Top);
            art.Paint(canvas);
        }

        using var png = pixels.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    static byte[] ForWindows((int Side, byte[] Png)[] pictures)
    {
        const int HeaderLength = 6;
        const int EntryLength = 16;
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        // Header: a reserved 0, then 1 for an icon, then the number of pictures.
        writer.Write((ushort)0);
        writer.Write((ushort)1);
        writer.Write((ushort)pictures.Length);
        // Where the first PNG begins, counted from the start of the file. Seven pictures give 6 +
        // 16 * 7 = 118.
        var start = HeaderLength + EntryLength * pictures.Length;
        foreach (var (side, png) in pictures)
        {
            // A side of 256 is written as 0. Then follow colours, planes and bits for each pixel.
            writer.Write((byte)side);
            writer.Write((byte)side);
            writer.Write((ushort)0);
            writer.Write((ushort)1);
            writer.Write((ushort)32);
            writer.Write(png.Length);
            writer.Write(start);
            // The next PNG follows directly, so the data below has to be written in the order of
            // the entries, with nothing in between.
            start += png.Length;
        }

        foreach (var (_, png) in pictures)
            writer.Write(png);

        return file.ToArray();
    }

    static byte[] ForMac((string Name, byte[] Png)[] pictures)
    {
        const int HeaderLength = 8;
        using var file = new MemoryStream();
        // The length covers the whole file, this header of 8 bytes included.
        WriteHeader("icns", HeaderLength + pictures.Sum(static picture => HeaderLength + picture.Png.Length));
        foreach (var (name, png) in pictures)
        {
            // Counts its own header too: a PNG of 1000 bytes is entered as 1008.
            WriteHeader(name, HeaderLength + png.Length);
            file.Write(png);
        }

        return file.ToArray();

        // Four ASCII letters, then the length in the other four bytes. A longer name would be
        // partly overwritten by the length.
        void WriteHeader(string name, int length)
        {
            Span<byte> header = stackalloc byte[HeaderLength];
            Encoding.ASCII.GetBytes(name, header);
            BinaryPrimitives.WriteInt32BigEndian(header[4..], length);
            file.Write(header);
        }
    }
}
