/*
 * Walks one fence through a block and back: running work may end, new work is refused, a restore
 * gets in with the current epoch, and the owner then opens the fence again.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

public sealed class AccountSyncFenceTests
{
    [Fact]
    public async Task Blocked_fence_waits_for_running_work_and_admits_only_its_restore()
    {
        var fence = new AccountSyncFence();
        fence.SetOwnerCheck(static uid => uid == "player");
        await Assert.ThrowsAsync<OperationCanceledException>(() => fence.Run("somebody", static () => Task.FromResult(1)));

        var upload = new TaskCompletionSource<int>();
        var running = fence.Run("player", () => upload.Task);
        fence.Block();
        var epoch = fence.Epoch;
        // The upload began before the block and still runs, so the fence isn't idle: a wait of
        // zero times out and it can't resume.
        Assert.False(fence.WhenIdle().IsCompleted);
        await Assert.ThrowsAsync<TimeoutException>(() => fence.WhenIdle(TimeSpan.Zero, CancellationToken.None));
        Assert.False(fence.TryResumeWhenIdle("player", epoch));

        // Work that fails also leaves the fence idle, and its caller gets the error.
        upload.SetException(new IOException("lost"));
        await Assert.ThrowsAsync<IOException>(() => running);
        await fence.WhenIdle(TimeSpan.Zero, CancellationToken.None);

        await Assert.ThrowsAsync<OperationCanceledException>(() => fence.Run("player", static () => Task.FromResult(1)));
        Assert.Equal(5, await fence.RunDuringRestore("player", epoch, static () => true, static () => Task.FromResult(5)));
        await Assert.ThrowsAsync<OperationCanceledException>(() => fence.RunDuringRestore("player", epoch - 1, static () => true, static () => Task.FromResult(5)));
        // The epoch is right when this work starts, but Invalidate changes it before the end, so
        // the caller gets a cancellation and not the 5.
        await Assert.ThrowsAsync<OperationCanceledException>(() => fence.RunDuringRestore("player", epoch, static () => true, () =>
        {
            fence.Invalidate();
            return Task.FromResult(5);
        }));

        Assert.False(fence.TryResumeWhenIdle("player", epoch));
        Assert.False(fence.TryResumeWhenIdle("somebody", fence.Epoch));
        Assert.True(fence.TryResumeWhenIdle("player", fence.Epoch));
        Assert.True(fence.CanUse("player"));
    }
}
