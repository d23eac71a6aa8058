namespace Quenmarsh.SaveLoadManager;

/// <summary>
/// Writes the backup's file under its temporary name while the main save is being flushed, so that both wait for the device together.
/// </summary>
sealed class EarlyWrite(SaveFileOperations files, string path, byte[] bytes)
{
    Task? work;
    bool isTaken;

    /// <summary>To be called once the main save has its space on the disk.</summary>
    public void Begin() => work ??= files.Begin(() => files.WriteWhole(path, bytes));

    /// <summary>Waits until nothing is being written. True, once, if this is the file and it is whole; otherwise it must be written as usual.</summary>
    public bool TryTake(string temporary)
    {
        if (temporary != path || isTaken || work is null)
            return false;

        End();
        isTaken = true;
        return work.IsCompletedSuccessfully;
    }

    /// <summary>Waits until nothing is being written. A failure shows when the file is written again.</summary>
    public void End() => work?.ContinueWith(static _ => { }, CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default).Wait();
}
