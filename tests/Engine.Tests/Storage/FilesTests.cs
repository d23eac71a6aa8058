/*
 * Provokes real file errors to check how Files.FaultOf sorts them, and counts attempts to check
 * which errors Files.WhenFree retries. The test framework creates an instance per test, so each
 * has its own temporary folder, which Dispose removes.
 */
namespace Engine.Tests.Storage;

public sealed class FilesTests : IDisposable
{
    readonly string path = Path.Combine(Directory.CreateTempSubdirectory("files").FullName, "file");

    public void Dispose() => Directory.Delete(Path.GetDirectoryName(path)!, recursive: true);

    [Fact]
    public void File_errors_are_classified()
    {
        Assert.Equal(FileFault.Missing, FaultOf(() => File.ReadAllBytes(path)));

        // FileShare.None makes the read fail for as long as this stream is open.
        using (new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None))
            Assert.Equal(FileFault.Sharing, FaultOf(() => File.ReadAllBytes(path)));

        // Linux reports a full disk for writes to this device.
        if (OperatingSystem.IsLinux())
            Assert.Equal(FileFault.DiskFull, FaultOf(() => File.WriteAllText("/dev/full", "much")));
    }

    [Fact]
    public void A_file_that_another_program_reads_is_replaced_as_soon_as_it_is_free()
    {
        var tries = 0;
        // Tries 1 and 2 throw, the third succeeds.
        Files.WhenFree(() => ThrowIf(++tries < 3, Held));
        Assert.Equal(3, tries);

        Assert.Throws<IOException>(() => Files.WhenFree(() => ThrowIf(true, Held)));

        tries = 0;
        // The condition holds from the first try, so a count of 1 shows that a missing file is not
        // retried.
        Assert.Throws<FileNotFoundException>(() => Files.WhenFree(() => ThrowIf(++tries > 0, new FileNotFoundException())));
        Assert.Equal(1, tries);
    }

    /// <summary>The error of Windows for a file in use.</summary>
    static IOException Held => new("in use", unchecked((int)0x80070020));

    static void ThrowIf(bool fails, Exception error)
    {
        if (fails)
            throw error;
    }

    static FileFault FaultOf(Action action) => Files.FaultOf(Assert.ThrowsAny<Exception>(action));
}
