using System.Security.Cryptography;
using System.Text;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Carries a save that could not be written over to the next scene, as the file on disk is older.</summary>
sealed class UnwrittenSave : IDisposable
{
    /// <summary>The temporary folders of one data folder begin alike, so that they are found again after a crash.</summary>
    readonly string folderStart = "VellacorLocalRecovery" + ShortHash(Path.GetFullPath(Runtime.Current.Host.DataFolder));

    readonly string throwAwayFolder;

    public UnwrittenSave() => throwAwayFolder = Path.Combine(Path.GetTempPath(), folderStart + Guid.NewGuid().ToString("N"));

    public GameData? Root { get; set; }

    /// <summary>The save as the last scene left it, in case that another program holds the file while the next one begins. Null if it was replaced.</summary>
    public GameData? LastScene { get; set; }

    /// <inheritdoc cref="SaveLoadController.CloudCommittedRevision"/>
    public long RevisionOnDisk { get; set; }

    /// <summary>A reward was paid, and the disk refused the save that holds it. Nothing outside that save may count it as paid yet.</summary>
    public bool HasReward { get; set; }

    /// <summary>The player's own folder can't be used until the program ends.</summary>
    public bool IsTemporary { get; private set; }

    /// <summary>
    /// The player's save is whole, but another program held it. Preferences and other files stay, so nothing may be marked as paid there that
    /// only the temporary save holds.
    /// </summary>
    public bool IsSaveHeld { get; set; }

    /// <summary>A store in a temporary folder that is deleted on exit.</summary>
    public DataManagerFacadeAdapter OpenThrowAwayStore()
    {
        IsTemporary = true;
        return new(throwAwayFolder);
    }

    /// <summary>A restore has installed other progress.</summary>
    public void Forget() => (Root, LastScene, IsTemporary, IsSaveHeld, HasReward) = (null, null, false, false, false);

    /// <summary>The player is deleted, with everything that wasn't written, in earlier runs too.</summary>
    public void Discard()
    {
        Forget();
        foreach (var folder in Directory.GetDirectories(Path.GetTempPath(), folderStart + "*"))
            Directory.Delete(folder, recursive: true);
    }

    public void Dispose()
    {
        if (Directory.Exists(throwAwayFolder))
            Directory.Delete(throwAwayFolder, recursive: true);
    }

    static string ShortHash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..16];
}
