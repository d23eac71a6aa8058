/*
 * Keeps the original preferences with a fingerprint of the game data file they belong to.
 * PreserveInputs writes them, ReadInputs joins them with that file into a snapshot again, and
 * CompleteInterruptedArchive uses this to write an archive that is still missing. The game data
 * itself isn't copied, so the inputs are usable only while the file is unchanged.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>The inputs are written before the archive, so that a crash in between doesn't lose the original preferences.</summary>
partial class MigrationSourceArchive
{
    public const string InputsName = SourceName + "_Inputs";

    public static void PreserveInputs(DataManagerFacadeAdapter files, string gameDataName, MigrationSourceSnapshot source)
    {
        // The first capture stays, so that a repeated run can't replace the original preferences
        // with later ones.
        if (files.FileExists(InputsName))
            return;

        var bytes = files.LoadBytes(gameDataName, static found =>
        {
            if (found.Length == 0)
                throw new InvalidDataException("Migration source root is empty.");
        });
        var inputs = new MigrationSourceInputs { GameDataFingerprint = Fingerprint(bytes), Preferences = source.Preferences };
        files.Save(inputs, InputsName, MigrationSourceInputs.Validate);
    }

    public static MigrationSourceSnapshot ReadInputs(DataManagerFacadeAdapter files, string gameDataName)
    {
        var inputs = files.Load<MigrationSourceInputs>(InputsName, MigrationSourceInputs.Validate);
        // Without this check, old preferences could be joined with game data that was saved later.
        var bytes = files.LoadBytes(gameDataName, found =>
        {
            if (Fingerprint(found) != inputs.GameDataFingerprint)
                throw new InvalidDataException("Migration source inputs do not belong to the current campaign.");
        });
        // Data of another type becomes null here and goes to Validate like that.
        var source = new MigrationSourceSnapshot { GameData = SaveRecordTypes.Format.Read(bytes) as GameData, Preferences = inputs.Preferences };
        MigrationSourceSnapshot.Validate(source);
        return source;
    }

    public static void CompleteInterruptedArchive(DataManagerFacadeAdapter files, GameData current, string gameDataName)
    {
        // There is nothing to complete if the save already carries a source fingerprint, no inputs
        // were written or the archive is complete.
        if (current.MigrationSourceFingerprint is not null || !files.FileExists(InputsName) || IsComplete(files))
            return;

        try
        {
            files.SaveRecovered(ReadInputs(files, gameDataName), SourceName, MigrationSourceSnapshot.Validate);
        }
        catch (Exception error) when (error is InvalidDataException or FileNotFoundException)
        {
            // The player went on with the unmigrated save, so that one is the source now.
            Log.Warning($"The migration source inputs are outdated or damaged and are captured again: {error.Message}");
            // PreserveInputs skips its work while this file exists, so only deleting it allows a
            // new capture.
            files.DeleteFile(InputsName);
        }
    }
}
