namespace Quenmarsh.Vellacor.Endless;

/// <summary>Carries a save that could not be written over to the next scene, as the file on disk is older.</summary>
sealed class UnwrittenSave : IDisposable
{
    readonly string throwAwayFolder = Path.Combine(Path.GetTempPath(), "VellacorLocalRecovery" + Guid.NewGuid().ToString("N"));

    public GameData? Root { get; set; }

    /// <summary>The player's own folder can't be used until the program ends.</summary>
    public bool IsTemporary { get; private set; }

    /// <summary>A store in a temporary folder that is deleted on exit.</summary>
    public DataManagerFacadeAdapter OpenThrowAwayStore()
    {
        IsTemporary = true;
        return new(throwAwayFolder);
    }

    /// <summary>A restore has installed other progress.</summary>
    public void Forget() => (Root, IsTemporary) = (null, false);

    /// <summary>The player is deleted, with everything that wasn't written.</summary>
    public void Discard()
    {
        Forget();
        Dispose();
    }

    public void Dispose()
    {
        if (Directory.Exists(throwAwayFolder))
            Directory.Delete(throwAwayFolder, recursive: true);
    }
}
