using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>Breaks an installation off at one of its steps.</summary>
sealed class FailingStep(int step)
{
    int count;

    /// <summary>The step was the last one, so all that it did was done.</summary>
    public bool WasLast { get; set; }

    /// <param name="leave">Leaves what a killed program would.</param>
    public void Next(Action? leave = null)
    {
        if (count++ != step)
            return;

        leave?.Invoke();
        throw new IOException("The disk is full.");
    }
}

/// <summary>Preferences are no steps: they reach the disk with the flush.</summary>
sealed class InterruptedStorage(RestoreLocalStorage storage, string folder, FailingStep failure) : IRestoreStorage
{
    public IReadOnlyList<string> Keys => storage.Keys;

    public byte[]? Read(string key) => storage.Read(key);

    public void Write(string key, byte[]? content)
    {
        if (key.StartsWith(RestoreLocalFiles.Prefix, StringComparison.Ordinal))
            failure.Next(() => LeaveHalf(Path.Combine(folder, key[RestoreLocalFiles.Prefix.Length..]), content));

        storage.Write(key, content);
    }

    public void Flush()
    {
        failure.Next();
        storage.Flush();
        failure.Next();
    }

    static void LeaveHalf(string path, byte[]? content)
    {
        if (content is not null && Directory.Exists(Path.GetDirectoryName(path)))
            File.WriteAllBytes(path + RestoreLocalFiles.TemporaryEnding, content[..(content.Length / 2)]);
    }
}

sealed class InterruptedFiles(FailingStep failure) : RestoreFiles
{
    public override void Write(string path, byte[] content)
    {
        failure.Next();
        base.Write(path, content);
    }

    public override void Flush(string path)
    {
        failure.Next();
        base.Flush(path);
    }

    public override void Commit(string temporary, string path)
    {
        failure.Next();
        base.Commit(temporary, path);
        failure.WasLast = path.Contains(".complete.", StringComparison.Ordinal);
        failure.Next();
    }
}
