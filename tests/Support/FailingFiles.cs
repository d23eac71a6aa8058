/*
 * Counts file operations and throws at a chosen one, or whenever IsFull says so. Each operation
 * overridden here reports to Call before it touches the disk, and so does each write to a created
 * stream, so all share one count. Work begun through the base class runs at once, which keeps that
 * count repeatable.
 */
namespace Game.Tests;

/// <summary>A disk that fails at one call, either once or from then on, as if the program was killed. A failing write leaves half its bytes.</summary>
public sealed class FailingFiles(int failingCall = int.MaxValue, bool permanently = false, IOException? error = null) : FastFiles
{
    int calls;

    public bool HasFailed => calls >= failingCall;

    /// <summary>Fails while this is true, too.</summary>
    public Func<bool> IsFull { get; init; } = static () => false;

    public override Stream OpenRead(string path)
    {
        Call();
        return base.OpenRead(path);
    }

    public override Stream Create(string path)
    {
        // Throws before the file is created, so a failure here leaves an existing file as it was.
        Call();
        return new HalfStream((FileStream)base.Create(path), this);
    }

    public override void Move(string source, string destination)
    {
        Call();
        base.Move(source, destination);
    }

    public override void Replace(string source, string destination, string? previous)
    {
        Call();
        base.Replace(source, destination, previous);
    }

    public override void Delete(string path)
    {
        Call();
        base.Delete(path);
    }

    public override void Flush(Stream stream)
    {
        Call();
        base.Flush(stream);
    }

    void Call()
    {
        // Counting comes first, so calls are numbered from 1. With failingCall 3, calls 1 and 2
        // pass, 3 throws, and 4 throws only if permanent or full.
        calls++;
        if (calls == failingCall || (permanently && calls > failingCall) || IsFull())
            throw error ?? new IOException("The disk fails.");
    }

    sealed class HalfStream(FileStream file, FailingFiles files) : MemoryStream
    {
        public override void Write(ReadOnlySpan<byte> bytes)
        {
            try
            {
                files.Call();
                file.Write(bytes);
            }
            catch (IOException)
            {
                // Of 5 bytes, 2 reach the file.
                file.Write(bytes[..(bytes.Length / 2)]);
                throw;
            }
        }

        public override void Flush() => file.Flush();

        protected override void Dispose(bool disposing) => file.Dispose();
    }
}
