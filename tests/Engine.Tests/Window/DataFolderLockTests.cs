/*
 * Checks that a second start on a locked folder asks the running program to show itself and gets
 * null, or gets the lock once the first holder lets go.
 */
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
        // The second start waits on another thread meanwhile, so either answer can reach it.
        if (isClosing)
            running.Dispose();
        else
            Assert.True(SpinWait.SpinUntil(running.WasAskedToShow, TimeSpan.FromSeconds(20)));

        using var claim = await second;
        Assert.Equal(isClosing, claim is not null);
        Directory.Delete(folder, recursive: true);
    }
}
