using System.Security.Cryptography;
using System.Text;
using Quenmarsh.Core.SaveSystem;
using Quenmarsh.SaveLoadManager;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Carries the save over to the next scene in case that the disk refuses it, and keeps a game that can't be saved apart from the player's files.</summary>
sealed class UnwrittenSave : IDisposable
{
    /// <summary>The temporary folders of one data folder begin alike, so that they are found again after a crash.</summary>
    readonly string folderStart = "VellacorLocalRecovery" + ShortHash(Path.GetFullPath(Runtime.Current.Host.DataFolder));

    readonly string throwAwayFolder;

    public UnwrittenSave() => throwAwayFolder = Path.Combine(Path.GetTempPath(), folderStart + Guid.NewGuid().ToString("N"));

    /// <summary>The save as the last scene left it. Null if there was none, or if other progress has replaced it.</summary>
    public GameData? Root { get; private set; }

    /// <summary>The file on the disk is older than <see cref="Root"/>.</summary>
    public bool IsNewer { get; private set; }

    /// <inheritdoc cref="SaveLoadController.CloudCommittedRevision"/>
    public long RevisionOnDisk { get; private set; }

    /// <summary>A reward was paid, and the disk refused the save that holds it. Nothing outside that save may count it as paid yet.</summary>
    public bool HasReward { get; set; }

    /// <summary>The player's own save can't be used until the program ends.</summary>
    public bool IsTemporary => Runtime.Current.SaveFolder == throwAwayFolder;

    /// <summary>Another program held the save, so the next start will probably find it free.</summary>
    public bool WasHeld { get; private set; }

    public void Keep(GameData? root, bool isNewer, long revisionOnDisk) => (Root, IsNewer, RevisionOnDisk) = (root, isNewer, revisionOnDisk);

    /// <summary>Returns the kept save, and doesn't keep it any longer.</summary>
    public GameData? Take()
    {
        var root = Root;
        (Root, IsNewer) = (null, false);
        return root;
    }

    /// <summary>
    /// Goes on in a folder that is deleted on exit. The preferences and the features' own files move along: on the disk, nothing may count as
    /// won, claimed or spent that only a temporary save holds.
    /// </summary>
    public void MoveToTemporaryFolder()
    {
        if (IsTemporary)
            return;

        WasHeld = SaveLoadController.IsSaveHeld;
        TryWithFiles("The temporary game begins without the features' files", () =>
        {
            Directory.CreateDirectory(throwAwayFolder);
            foreach (var file in new DirectoryInfo(Runtime.Current.SaveFolder).GetFiles().Where(static file => IsOfFeature(file.Name)))
                TryWithFiles($"{file.Name} is missing in the temporary game", () => file.CopyTo(Path.Combine(throwAwayFolder, file.Name)));
        });
        Runtime.Current.MoveSaves(throwAwayFolder);
    }

    /// <summary>A restore has installed other progress.</summary>
    public void Forget()
    {
        Take();
        HasReward = false;
        if (!IsTemporary)
            return;

        // Until now, the restored preferences are only in the temporary folder.
        Runtime.Current.MoveSaves(null);
        Preferences.Flush();
    }

    /// <summary>The player is deleted, with everything that wasn't written, in earlier runs too.</summary>
    public void Discard()
    {
        Forget();
        DeleteTemporaryFolders();
    }

    public void Dispose() => DeleteTemporaryFolders();

    /// <summary>Also those of programs that were killed. One that belongs to another user of the computer stays.</summary>
    void DeleteTemporaryFolders() => TryWithFiles("Temporary games are left for the next end of the program", () =>
    {
        foreach (var folder in Directory.GetDirectories(Path.GetTempPath(), folderStart + "*"))
            TryWithFiles($"{folder} is left for the next end of the program", () => Directory.Delete(folder, recursive: true));
    });

    static void TryWithFiles(string failure, Action steps)
    {
        try
        {
            steps();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{failure}: {error.Message}");
        }
    }

    /// <summary>Whether a file of this name, or the one that it is a copy of, belongs to a feature.</summary>
    public static bool IsOfFeature(string file) =>
        file.StartsWith(SavedObjectKey.FileName, StringComparison.Ordinal)
        || (file.Contains(SaveFile.Extension, StringComparison.Ordinal) && !SaveRecoverySource.IsSource(file));

    static string ShortHash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..16];
}
