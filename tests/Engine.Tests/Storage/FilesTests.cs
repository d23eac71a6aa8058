namespace Engine.Tests.Storage;

public sealed class FilesTests : IDisposable
{
    readonly string path = Path.Combine(Directory.CreateTempSubdirectory("files").FullName, "file");

    public void Dispose() => Directory.Delete(Path.GetDirectoryName(path)!, recursive: true);

    [Fact]
    public void File_errors_are_classified()
    {
        Assert.Equal(FileFault.Missing, FaultOf(() => File.ReadAllBytes(path)));

        using (new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None))
            Assert.Equal(FileFault.Sharing, FaultOf(() => File.ReadAllBytes(path)));

        if (OperatingSystem.IsLinux())
            Assert.Equal(FileFault.DiskFull, FaultOf(() => File.WriteAllText("/dev/full", "much")));
    }

    static FileFault FaultOf(Action action) => Files.FaultOf(Assert.ThrowsAny<Exception>(action));
}
