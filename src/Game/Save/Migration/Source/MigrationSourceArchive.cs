using System.Security.Cryptography;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>
/// Archives the save and the preferences as they were before the first migration.
/// The save then stores the archive's fingerprint, and a second copy of the archive is named after it.
/// </summary>
public static partial class MigrationSourceArchive
{
    public const string SourceName = "MigrationSource_A1";
    public const string RecoveryPrefix = SourceName + "_Recovery_";

    public static string Fingerprint(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    /// <summary>Creates the archive unless it exists.</summary>
    /// <param name="gameDataName">The name of the save file, which is still unmigrated.</param>
    public static void Protect(DataManagerFacadeAdapter files, GameData current, string gameDataName)
    {
        if (current.MigrationSourceFingerprint is not null)
            return;

        CompleteInterruptedArchive(files, current, gameDataName);
        if (!IsComplete(files))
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
            Log.Error("The second copy of the migration archive could not be written; the next migration tries again", error);
        }
    }

    /// <summary>The save as it was before its migrations.</summary>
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

    /// <summary>Parses and validates an archive. Without a fingerprint, any valid one is accepted.</summary>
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

    /// <summary>A partly written archive counts as missing; no migration has run in that case.</summary>
    static bool IsComplete(DataManagerFacadeAdapter files)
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
