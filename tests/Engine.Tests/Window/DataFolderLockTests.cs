namespace Engine.Tests.Window;

public sealed class DataFolderLockTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_second_start_shows_the_running_program_or_follows_one_that_is_closing(bool isClosing)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        using var running = DataFolderLock.Take(folder)!;
        var second = Task.Run(() => DataFolderLock.ShowOrReplace(folder));
        await Task.Delay(200);
        Assert.False(second.IsCompleted);

        if (isClosing)
            running.Dispose();
        else
            Assert.True(running.WasAskedToShow());

        using var claim = await second;
        Assert.Equal(isClosing, claim is not null);
        Directory.Delete(folder, recursive: true);
    }
}
