using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

partial class SaveLoadController
{
    /// <summary>
    /// True if the save on disk has this difficulty version and was migrated from the pending legacy record, which can then be deleted.
    /// </summary>
    public bool HasCommittedLegacyDDAHandoff(int durableDDAVersion, LegacyDDASourceSnapshot? pending)
    {
        CompleteScheduledSave(wait: true);
        if (durableDDAVersion < 0 || pending is null)
            return false;

        try
        {
            var saved = Facade.Load(MainFile, prepare);
            if (Facade.LastReport?.Source != "Main" || saved.DDAData.LastAppliedDDAVersion != durableDDAVersion)
                return false;

            var source = MigrationSourceArchive.Read(Facade, saved, out _);
            var before = source.GameData!.DDAData?.LastAppliedDDAVersion ?? -1;
            return (before == -1 || before == pending.SourceDDAVersion)
                && LegacyDDASourceStore.HasMatchingProvenance(pending, source.Preferences!.LegacyDDA);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException or System.Runtime.Serialization.SerializationException)
        {
            return false;
        }
    }
}
