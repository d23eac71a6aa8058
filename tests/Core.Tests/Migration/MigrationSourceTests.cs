/*
 * Checks that the state of an older release is recorded before an update changes it, and that it
 * can be read back later. Two records are involved. LegacyDDASourceStore keeps the old difficulty
 * version in the preferences until a save holds the new one. MigrationSourceArchive keeps the old
 * save and preferences in files, with a second copy for recovery. The tests damage files, fail
 * writes or change values after the start to show which copy is used and when saving is blocked.
 */
using Quenmarsh.SaveLoadManager;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;
using Services;
using Versions = Quenmarsh.Vellacor.Endless.VersionController.RawVersionKeyState;

namespace Game.Tests.Migration;

/// <summary>Data of an older release is captured before it is overwritten.</summary>
public sealed class MigrationSourceTests : IDisposable
{
    /// <summary>
    /// With version 0 as the target, a start resets the difficulty data. The tests set StableCount
    /// to 3 to make that reset visible.
    /// </summary>
    readonly OlderPlayer older = new() { Configure = static config => config.DDAVersion = 0 };

    public void Dispose() => older.Dispose();

    /// <summary>
    /// An empty string means that nothing is captured: either the stored version already is the
    /// running 3.1.0, or no version key exists. A served value of 5 and an incomplete set of keys
    /// are still recorded, but with 0 as the second field and the reason at the end.
    /// </summary>
    public static TheoryData<Versions, long, string> Updates => new()
    {
        { new(true, true, true, "3.0.1", "3.0.4", "3.0.5"), 2, "1|2|2|1|RemoteValue" },
        { new(true, true, true, "3.0.1", "3.0.4", "3.0.5"), 5, "1|0|5|1|InvalidRemoteValue" },
        { new(false, false, true, "", "", "3.0.2"), 2, "1|0|2|1|PartialVersionProvenance" },
        { new(true, true, true, "3.0.1", "3.0.4", "3.1.0"), 2, "" },
        { new(false, false, false, "", "", ""), 2, "" },
    };

    [Theory]
    [MemberData(nameof(Updates))]
    public void The_old_difficulty_version_is_captured_once(Versions versions, long served, string expected)
    {
        LegacyDDASourceStore.CaptureBeforeActivation(() => (served, ConfigValueSource.Remote), versions, "3.1.0");
        // The second call is served a 1. The record must keep the first value, because later calls
        // may already see the new configuration.
        LegacyDDASourceStore.CaptureBeforeActivation(() => (1, ConfigValueSource.Remote), versions, "3.1.0");

        Assert.Equal(expected, Preferences.GetText(LegacyDDASourceStore.PendingKey));
    }

    [Fact]
    public void The_capture_happens_before_an_updated_player_is_loaded()
    {
        using var game = Stage.PlayGame();
        // Makes the restart look like an update from 3.0.5.
        foreach (var kind in Enum.GetValues<VersionController.KeyTypes>())
            VersionController.Instance!.Set(kind, "3.0.5");

        game.Restart();

        // Waits for the record first and for the loaded save second. Loading uses the record up,
        // so it is gone once the data is ready.
        Assert.True(game.AdvanceUntil(static () => LegacyDDASourceStore.HasPendingRecord, atMost: 1));
        Assert.Equal("3.0.5", VersionController.Instance!.GetPreviousVersion());
        Assert.True(game.AdvanceUntil(static () => SaveLoadController.IsGameDataReady, atMost: 1));
        Assert.False(LegacyDDASourceStore.HasPendingRecord);
    }

    /// <summary>
    /// For a known source, equal versions need nothing, target 0 resets, source 0 starts clean and
    /// other changes rebase. An unknown source is given as -1: it is reset for target 0 and
    /// otherwise only stamped. A number marked as unknown contradicts itself and is invalid, as is
    /// a negative target.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, false, DDAVersionTransition.Reset)]
    [InlineData(-1, 4, false, DDAVersionTransition.StampOnly)]
    [InlineData(2, 4, false, DDAVersionTransition.Invalid)]
    [InlineData(3, 3, true, DDAVersionTransition.NoOp)]
    [InlineData(3, 0, true, DDAVersionTransition.Reset)]
    [InlineData(0, 4, true, DDAVersionTransition.CleanInitialize)]
    [InlineData(2, 4, true, DDAVersionTransition.ConservativeRebase)]
    [InlineData(2, -1, true, DDAVersionTransition.Invalid)]
    public void The_transition_depends_on_source_and_target_version(int source, int target, bool isKnown, DDAVersionTransition expected) =>
        Assert.Equal(expected, LegacyDDASourceStore.ResolveTransition(source, target, isKnown));

    [Fact]
    public void The_pending_record_stays_until_the_save_holds_its_version()
    {
        Preferences.SetText(LegacyDDASourceStore.PendingKey, "1|2|2|1|RemoteValue");
        Preferences.Flush();
        // The save holds version 1 and not yet the target 4. Dropping the record now would lose
        // the source if the game stopped before the save was written.
        Assert.False(LegacyDDASourceStore.TryConsume(durableDDAVersion: 1, targetDDAVersion: 4));

        older.Leave(save => save.DDAData = new() { StableCount = 3 });
        Assert.True(older.Start());

        Assert.False(LegacyDDASourceStore.HasPendingRecord);
        Assert.True(older.Read().DDAData.IsCleanDisabledState());
    }

    [Fact]
    public void The_save_from_before_the_first_migration_is_kept_twice()
    {
        Preferences.SetInt("MaxReachedVudoNumber", 12);
        Preferences.Flush();
        older.Leave(save => save.DDAData = new() { StableCount = 3 });
        Assert.True(older.Start());
        var store = new DataManager(older.Game.Host.Folder);
        var archive = Path.Combine(store.DirectoryPath, MigrationSourceArchive.SourceName + ".qmar");
        var bytes = File.ReadAllBytes(archive);
        // Changing the last byte spoils the main copy, so the read below has to fall back on the
        // second one.
        bytes[^1]++;
        File.WriteAllBytes(archive, bytes);

        var source = MigrationSourceArchive.Read(store, OlderPlayer.Save, out _);

        // Both values are from before the start; the live save has been reset since.
        Assert.Equal((3, 12), (source.GameData!.DDAData.StableCount, source.Preferences!.Values.Single(value => value.Key == "MaxReachedVudoNumber").IntValue));
        // A save with another fingerprint must not be given this archive.
        Assert.Throws<InvalidDataException>(() => MigrationSourceArchive.Read(store, new() { MigrationSourceFingerprint = new('A', 64) }, out _));
    }

    [Fact]
    public void A_failed_second_copy_does_not_block_the_migration()
    {
        older.Disk = new WithoutSecondCopies();
        older.Leave(save => save.DDAData = new() { StableCount = 3 });
        Assert.True(older.Start());
        Assert.True(older.Read().DDAData.IsCleanDisabledState());
        // The migration goes on without the second copy, but the save gets no fingerprint to refer
        // to.
        Assert.Null(OlderPlayer.Save.MigrationSourceFingerprint);
    }

    [Fact]
    public void A_migration_whose_source_is_damaged_blocks_saving()
    {
        older.Leave(static _ => { });
        Assert.True(older.Start());
        var saves = SaveLoadController.Instance!;
        // Saving works up to here, so the failure below comes from the damaged archive.
        Assert.True(saves.TrySaveGameData());
        OlderPlayer.Save.MigrationSourceFingerprint = null;
        // The pattern ends in a wildcard to include files with a further suffix after the
        // extension.
        foreach (var file in Directory.GetFiles(older.Folder, "*.qmar*"))
            File.WriteAllText(file, "damaged");

        Assert.False(saves.CommitMigration().FileCommitted);

        Assert.Equal(SaveStartupState.RecoveryNeeded, saves.StartupState);
    }

    [Fact]
    public void An_interrupted_archive_is_rebuilt_with_the_original_preferences()
    {
        Preferences.SetInt("MaxReachedVudoNumber", 12);
        Preferences.Flush();
        older.Leave(static _ => { });
        Assert.True(older.Start());
        var store = new DataManager(older.Folder);

        // What changes after the start isn't part of the source.
        Preferences.SetInt("MaxReachedVudoNumber", 14);
        // Offers 14 as the source, and the live value then becomes 13. Protect must still archive
        // 12, which only the inputs kept at the start contain.
        MigrationSourceArchive.PreserveInputs(store, "GameData", new() { Preferences = MigrationSourcePreferences.Capture() });
        Preferences.SetInt("MaxReachedVudoNumber", 13);
        var root = older.Read();

        MigrationSourceArchive.Protect(store, root, "GameData");

        var archived = MigrationSourceArchive.Read(store, root, out _).Preferences!.Values;
        Assert.Equal(12, archived.Single(value => value.Key == "MaxReachedVudoNumber").IntValue);
    }

    sealed class WithoutSecondCopies : SaveFileOperations
    {
        /// <summary>
        /// Fails only for paths with the recovery prefix, so the save and the main archive are
        /// written normally.
        /// </summary>
        public override Stream Create(string path) =>
            path.Contains(MigrationSourceArchive.RecoveryPrefix, StringComparison.Ordinal) ? throw new IOException("No room") : base.Create(path);
    }
}
