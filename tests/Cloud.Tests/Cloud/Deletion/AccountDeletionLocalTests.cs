/*
 * Checks which files AccountDeletionLocal.Clean removes from a data folder and which it must
 * leave. The constructor fills a temporary folder with the files of deleted and kept, and each
 * test cleans it and compares the remaining paths in Left. The account is told apart by the hash
 * in a name or, for numbered archives, by the snapshot inside.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud.Deletion;

public sealed class AccountDeletionLocalTests : IDisposable
{
    const string Deleted = "player";

    /// <summary>What another account has left here.</summary>
    static readonly string[] others =
    [
        $"VellacorCloudBackup/{BackupJournal.Hash("other")}/backup.json", $"VellacorAccounts/owner-archive-{BackupJournal.Hash("other")}.json", "VellacorAccounts/archive-2.json",
    ];

    /// <summary>
    /// Saves with their copies, damaged and restored versions, and the player's journals and
    /// archives. The reset folder's name ends in 32 hexadecimal digits, unlike the one in kept.
    /// </summary>
    static readonly string[] deleted =
    [
        "GameData.qmar", "GameData.qmar.previous", "drill.qmar.copy", "drill.qmar.damaged2", "preferences.json.damaged2", "GameData.qmar.cloud-restore",
        $"VellacorCloudBackup/{BackupJournal.Hash(Deleted)}/backup.json", $"VellacorCloudBackup/{BackupJournal.Hash(Deleted)}.damaged/backup.json",
        "VellacorCloudBackup/.preparing/1.tmp", $"VellacorAccounts/owner-archive-{BackupJournal.Hash(Deleted)}.json", "VellacorRestore/request.json", "VellacorAccounts/archive-1.json", "VellacorSaveRecovery/one/complete",
        "VellacorSaveRecovery_Reset_0123456789abcdef0123456789abcdef/pending",
    ];

    /// <summary>
    /// Near misses, such as a reset folder without such digits, and files that outlive the account.
    /// </summary>
    static readonly string[] kept = ["VellacorAccounts/binding.json", "VellacorSaveRecovery_Reset_mine/pending", "preferences.json", "notes.txt"];

    readonly DirectoryInfo root = Directory.CreateTempSubdirectory("wipe");
    readonly string folder;

    public AccountDeletionLocalTests()
    {
        folder = Path.Combine(root.FullName, "data");
        foreach (var file in deleted.Concat(kept).Select(file => Path.Combine(folder, file)))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, "x");
        }

        // The name archive-1 doesn't tell the owner, so it needs a real snapshot of the deleted
        // player instead of the "x".
        File.WriteAllText(Path.Combine(folder, "VellacorAccounts/archive-1.json"), ProgressSnapshot.Create(Deleted, "a").Write());
    }

    /// <summary>
    /// Relative paths with forward slashes, so that they equal the lists above on Windows too.
    /// </summary>
    string[] Left => [.. Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/')).Order()];

    public void Dispose() => root.Delete(recursive: true);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Deletes_the_player_also_from_a_data_folder_that_was_moved(bool isMoved)
    {
        // The link lies outside the data folder and leads to it. That is allowed, unlike a link
        // inside.
        var link = Path.Combine(root.FullName, "link");
        if (isMoved)
            Directory.CreateSymbolicLink(link, folder);

        AccountDeletionLocal.Clean(isMoved ? link : folder, Deleted);
        Assert.Equal(kept.Order(), Left);
        // Left sees files alone, so the emptied folder needs its own check.
        Assert.False(Directory.Exists(Path.Combine(folder, "VellacorCloudBackup")));
    }

    [Fact]
    public void Archives_and_journals_of_other_accounts_stay()
    {
        foreach (var file in others.Select(file => Path.Combine(folder, file)))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            // Written as a snapshot of the other account, because archive-2 can be recognised by
            // its content alone.
            File.WriteAllText(file, ProgressSnapshot.Create("other", "a").Write());
        }

        AccountDeletionLocal.Clean(folder, Deleted);
        Assert.Equal(kept.Concat(others).Order(), Left);
    }

    [Fact]
    public void Link_inside_the_folder_stops_everything()
    {
        var other = root.CreateSubdirectory("other");
        File.WriteAllText(Path.Combine(other.FullName, "mine"), "x");
        Directory.CreateSymbolicLink(Path.Combine(folder, "VellacorSaveRecovery", "link"), other.FullName);
        Assert.Throws<InvalidDataException>(() => AccountDeletionLocal.Clean(folder, Deleted));
        // Nothing at all is deleted, not even what comes before the link. The linked file is added
        // to both sides, so the result is the same whether or not the listing follows links.
        Assert.Equal(deleted.Concat(kept).Append("VellacorSaveRecovery/link/mine").Order(), Left.Append("VellacorSaveRecovery/link/mine").Distinct().Order());
        Assert.True(File.Exists(Path.Combine(other.FullName, "mine")));
    }
}
