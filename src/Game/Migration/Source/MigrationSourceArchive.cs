using System.Security.Cryptography;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>
/// Keeps a save and the preferences as they were before the first migration, for whoever must know later what the player had.
/// The save names the archive by its fingerprint from then on, and a second copy of the archive has that name.
/// </summary>
public static partial class MigrationSourceArchive
{
    public const string SourceName = "MigrationSource_A1";
    public const string RecoveryPrefix = SourceName + "_Recovery_";

    public static string Fingerprint(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    /// <summary>Makes the archive of this save unless there is one.</summary>
    /// <param name="gameDataName">The save as it still stands on the disk.</param>
    public static void Protect(DataManagerFacadeAdapter files, GameData current, string gameDataName)
    {
        if (current.MigrationSourceFingerprint is not null)
            return;

        CompleteInterruptedArchive(files, current, gameDataName);
        if (!IsWhole(files))
        {
            var source = new MigrationSourceSnapshot { GameData = files.Load<GameData>(gameDataName), Preferences = MigrationSourcePreferences.Capture() };
            PreserveInputs(files, gameDataName, source);
            files.SaveRecovered(source, SourceName, MigrationSourceSnapshot.Validate);
        }

        Read(files, current, out var bytes);
        var fingerprint = Fingerprint(bytes);
        try
        {
            files.PreserveBytes(bytes, RecoveryPrefix + fingerprint, copy => Validate(copy, fingerprint));
            current.MigrationSourceFingerprint = fingerprint;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error("There is no second copy yet of the save from before its migrations; the next migration makes it", error);
        }
    }

    /// <summary>What a save was before its migrations.</summary>
    public static MigrationSourceSnapshot Read(DataManagerFacadeAdapter files, GameData current, out byte[] bytes)
    {
        var fingerprint = current.MigrationSourceFingerprint;
        ValidateFingerprint(fingerprint);
        try
        {
            bytes = files.LoadBytes(SourceName, found => Validate(found, fingerprint));
        }
        catch (Exception) when (fingerprint is not null)
        {
            bytes = files.LoadBytes(RecoveryPrefix + fingerprint, found => Validate(found, fingerprint));
        }

        return Validate(bytes, fingerprint);
    }

    /// <summary>The archive in these bytes. Without a fingerprint any sound one will do.</summary>
    public static MigrationSourceSnapshot Validate(byte[] bytes, string? fingerprint)
    {
        ValidateFingerprint(fingerprint);
        if (bytes.Length == 0)
            throw new InvalidDataException("Migration source archive is empty.");
        if (fingerprint is not null && fingerprint != Fingerprint(bytes))
            throw new InvalidDataException("Migration source archive does not match the campaign fingerprint.");

        var source = SaveRecordTypes.Format.Read(bytes) as MigrationSourceSnapshot;
        MigrationSourceSnapshot.Validate(source);
        return source!;
    }

    public static void ValidateFingerprint(string? value)
    {
        if (value is not null && (value.Length != SHA256.HashSizeInBytes * 2 || !value.All(char.IsAsciiHexDigitLower)))
            throw new InvalidDataException("Migration source fingerprint is invalid.");
    }

    /// <summary>An archive that broke off while it was written counts for nothing: no migration has happened then.</summary>
    static bool IsWhole(DataManagerFacadeAdapter files)
    {
        try
        {
            return files.FileExists(SourceName) && files.LoadBytes(SourceName, static found => Validate(found, null)) is not null;
        }
        catch (Exception error) when (error is InvalidDataException or FileNotFoundException)
        {
            return false;
        }
    }
}
