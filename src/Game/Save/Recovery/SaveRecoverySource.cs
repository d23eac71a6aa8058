using System.Runtime.Serialization;
using System.Text.RegularExpressions;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A file that may hold the player's save, read into memory.</summary>
sealed partial record SaveRecoverySource(string Name, byte[] Bytes)
{
    const int MaxBytes = 128 * 1024 * 1024;

    /// <summary>Lower values are tried first; migration archives come last.</summary>
    public int Priority => Name switch
    {
        "GameData.qmar" => 0,
        "GameData.qmar.tmp" => 1,
        "BackupGameData.qmar" => 2,
        "GameData.qmar.previous" => 3,
        _ when Name.StartsWith("BackupGameData.", StringComparison.Ordinal) => 4,
        _ when Name.StartsWith("PreMigrationGameData_A1.", StringComparison.Ordinal) => 5,
        _ => 6,
    };

    /// <summary>Whether a file of this name may hold the player's save.</summary>
    public static bool IsSource(string name) => Names().IsMatch(name);

    /// <summary>Reads all sources in a folder. A read error is a storage failure and is thrown.</summary>
    public static List<SaveRecoverySource> ReadAll(string directory) => [.. FilesIn(directory).Select(Read)];

    /// <summary>Reads the sources that can be read now, for play in a folder that stays as it is.</summary>
    public static List<SaveRecoverySource> ReadAvailable(string directory) => [.. FilesIn(directory).Select(TryRead).OfType<SaveRecoverySource>()];

    /// <summary>It holds what the player had before the migrations of an update.</summary>
    public bool IsMigrationArchive => Name.StartsWith(MigrationSourceArchive.SourceName, StringComparison.Ordinal);

    /// <summary>The save in the file; null when there is none that can be read.</summary>
    public GameData? Decode()
    {
        try
        {
            return SaveRecordTypes.Format.Read(Bytes) switch
            {
                GameData save when !IsMigrationArchive => save,
                MigrationSourceSnapshot archive when IsMigrationArchive && IsNamedRightly() => archive.GameData,
                _ => null,
            };
        }
        catch (SerializationException)
        {
            return null;
        }
    }

    /// <summary>An archive is only used if a later save holds its fingerprint.</summary>
    public bool IsTrustedBy(GameData? save) => !IsMigrationArchive || save?.MigrationSourceFingerprint == MigrationSourceArchive.Fingerprint(Bytes);

    bool IsNamedRightly() =>
        !Name.StartsWith(MigrationSourceArchive.RecoveryPrefix, StringComparison.Ordinal)
        || Name.StartsWith($"{MigrationSourceArchive.RecoveryPrefix}{MigrationSourceArchive.Fingerprint(Bytes)}.", StringComparison.Ordinal);

    static IEnumerable<FileInfo> FilesIn(string directory) =>
        new DirectoryInfo(directory).EnumerateFiles().Where(file => IsSource(file.Name)).OrderBy(file => file.Name, StringComparer.Ordinal);

    static SaveRecoverySource? TryRead(FileInfo file)
    {
        try
        {
            return Read(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file.Name} can't be read: {error.Message}");
            return null;
        }
    }

    static SaveRecoverySource Read(FileInfo file)
    {
        if (file.LinkTarget is not null)
            throw new IOException("Recovery source is not a regular file.");
        if (file.Length > MaxBytes)
            throw new IOException("Recovery source exceeds the read limit; it was retained.");

        return new SaveRecoverySource(file.Name, Files.WhenFree(() => File.ReadAllBytes(file.FullName)));
    }

    [GeneratedRegex(@"^(GameData|BackupGameData|PreMigrationGameData_A1|MigrationSource_A1(_Inputs|_Recovery_[0-9a-f]{64})?)\.qmar(\.(tmp|previous|repair|reset|reset\.tmp))?$")]
    private static partial Regex Names();
}
