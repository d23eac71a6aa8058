namespace Quenmarsh.SaveLoadManager;

/// <summary>The bytes of the saves that were verified last. While a file still equals them, it need not be decoded again.</summary>
sealed class VerifiedSources
{
    const int MaxBytes = 2 * 1024 * 1024;
    const int MaxSources = 2;

    readonly List<Source> sources = [];
    Type? record;
    Delegate? preparation;

    public void Enable<T>(Action<T> prepare)
    {
        Disable();
        (record, preparation) = (typeof(T), prepare);
    }

    public void Disable()
    {
        Clear();
        (record, preparation) = (null, null);
    }

    public void Clear() => sources.Clear();

    /// <summary>True if the cache is enabled for this record type and preparation.</summary>
    public bool Fit<T>(Action<T>? prepare) => record == typeof(T) && preparation!.Equals(prepare);

    public byte[]? Find(string path, Delegate? validation) =>
        sources.Find(source => source.Path == path && Equals(source.Validation, validation))?.Bytes;

    public void Forget(string path) => sources.RemoveAll(source => source.Path == path);

    public void Remember(string path, byte[] bytes, Delegate? validation)
    {
        Forget(path);
        if (bytes.Length > MaxBytes)
            return;
        if (sources.Count == MaxSources)
            sources.RemoveAt(0);

        sources.Add(new Source(path, bytes, validation));
    }

    sealed record Source(string Path, byte[] Bytes, Delegate? Validation);
}
