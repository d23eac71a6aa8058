namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The files that a restore may replace, as keys of a <see cref="RestoreLocalStorage"/>.</summary>
public static class RestoreLocalFiles
{
    public const string Prefix = "file:";
    public const string BindingFile = Prefix + "VellacorAccounts/binding.json";
    public const string RequestFile = Prefix + "VellacorRestore/request.json";
    public const string SelectionFile = Prefix + "VellacorRestore/selection.json";
    public const string LeaderboardFile = Prefix + "leaderboardsaveso.qmar";

    /// <summary>Read when <see cref="LeaderboardFile"/> is damaged, so it must not be somebody else's.</summary>
    public const string LeaderboardCopy = LeaderboardFile + ".copy";

    /// <summary>The ending of a file that is being written.</summary>
    public const string TemporaryEnding = ".cloud-restore";

    const string JournalName = "/backup.json";
    const string BackupFolder = BackupJournal.FolderName;

    public static readonly string[] SaveNames =
    [
        SaveLoadController.MainFile, SaveLoadController.BackupFile, "ChallangeGameData", "DrillOfferData", SaveLoadController.ProtectedFile,
        Vellacor.Migration.MigrationSourceArchive.SourceName, Vellacor.Migration.MigrationSourceArchive.InputsName,
    ];

    public static readonly string[] SaveEndings = [".qmar", ".qmar.tmp", ".qmar.previous", ".qmar.repair", ".qmar.reset", ".qmar.reset.tmp"];

    /// <summary>All files from which the leaderboards can be read.</summary>
    public static readonly string[] LeaderboardFiles = [LeaderboardFile, LeaderboardCopy, LeaderboardFile + ".tmp"];

    /// <summary>Every file that the save store can make for these saves.</summary>
    public static IEnumerable<string> OfSaves(params IEnumerable<string> names) => names.SelectMany(static name => SaveEndings.Select(ending => Prefix + name + ending));

    public static string BackupJournalOf(string userId) => $"{Prefix}{BackupFolder}/{BackupJournal.Hash(userId)}{JournalName}";

    public static bool IsAllowed(string key) =>
        key is BindingFile or RequestFile or SelectionFile
        || LeaderboardFiles.Contains(key)
        || IsFingerprinted(key, $"{Prefix}{BackupFolder}/", [JournalName])
        || OfSaves(SaveNames).Contains(key)
        || IsFingerprinted(key, Prefix + Vellacor.Migration.MigrationSourceArchive.RecoveryPrefix, SaveEndings);

    /// <summary>The file is what an interrupted write has left of an allowed one.</summary>
    public static bool IsTemporary(string key) => key.EndsWith(TemporaryEnding, StringComparison.Ordinal) && IsAllowed(key[..^TemporaryEnding.Length]);

    static bool IsFingerprinted(string key, string beginning, IEnumerable<string> endings)
    {
        const int HashLength = 64;
        return key.StartsWith(beginning, StringComparison.Ordinal) && key.Length > beginning.Length + HashLength
            && ProgressStorageProtocol.ValidHash(key.Substring(beginning.Length, HashLength)) && endings.Contains(key[(beginning.Length + HashLength)..]);
    }
}
