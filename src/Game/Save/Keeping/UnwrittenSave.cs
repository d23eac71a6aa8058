namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// A save that could not be written when its scene ended. The next scene goes on with it, for what stands on the disk is older.
/// </summary>
sealed class UnwrittenSave : IDisposable
{
    readonly string throwAwayFolder = Path.Combine(Path.GetTempPath(), "VellacorLocalRecovery" + Guid.NewGuid().ToString("N"));

    public GameData? Root { get; set; }

    /// <summary>The player's own folder can't be used until the program ends.</summary>
    public bool IsTemporary { get; private set; }

    /// <summary>A place for saves that goes with the program.</summary>
    public DataManagerFacadeAdapter OpenThrowAwayStore()
    {
        IsTemporary = true;
        return new(throwAwayFolder);
    }

    public void Dispose()
    {
        if (Directory.Exists(throwAwayFolder))
            Directory.Delete(throwAwayFolder, recursive: true);
    }
}
