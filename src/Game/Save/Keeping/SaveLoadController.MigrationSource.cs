namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Keeps what the migrations of an older save started from, before the first of them is written. There are no migrations yet,
/// so there is nothing to keep.
/// </summary>
partial class SaveLoadController
{
    /// <summary>Called once for every save that was loaded, before anything changes it.</summary>
    void CaptureMigrationSource(GameData loaded) { }

    /// <summary>Called before every migrated write. What it throws stops the write and blocks the start.</summary>
    void PreserveMigrationSource(GameData root) { }
}
