using Quenmarsh.SaveLoadManager;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The write routine that every save goes through.</summary>
partial class SaveLoadController
{
    SaveFileReport? lastWriteReport;
    long highestSaveRevision;

    enum WriteMode { Plain, Migration, Paired }

    /// <summary>Writes the main save synchronously; in paired mode also the backup.</summary>
    void Write(WriteMode mode)
    {
        lastWriteReport = null;
        var mainCommitted = false;
        try
        {
            WithCurrentLevel(root =>
            {
                if (mode == WriteMode.Paired)
                    Facade.SavePaired(root, MainFile, BackupFile, validate, prepare, () => mainCommitted = true);
                else if (mode == WriteMode.Migration)
                    Facade.SaveMigration(root, MainFile, validate, prepare);
                else
                    Facade.Save(root, MainFile, validate, prepare);
            }, isKept: error => mainCommitted || error is MigrationCommitUncertainException);
        }
        finally
        {
            lastWriteReport = Facade.LastReport;
        }
    }

    /// <summary>
    /// Stores the current level in the root, raises the revision and writes. On failure the previous level is restored, unless the new one
    /// may already be on disk.
    /// </summary>
    void WithCurrentLevel(Action<GameData> write, Func<Exception, bool>? isKept = null)
    {
        if (!HasOwnedGameData)
            throw new InvalidOperationException("Save is blocked until owned campaign data is loaded.");

        PreservePutOffSource();
        var root = gameData!;
        var undo = StoreCurrentLevel(root.Player);
        try
        {
            CloudAccountService.RecordOwner(root);
            root.SaveRevision = highestSaveRevision = checked(Math.Max(highestSaveRevision, root.SaveRevision) + 1);
            write(root);
        }
        catch (Exception error) when (isKept?.Invoke(error) != true)
        {
            undo();
            throw;
        }
    }

    void KeepForNextScene()
    {
        var isNewer = HasUnwrittenProgress || IsTemporaryRecovery;
        if (isNewer)
            StoreCurrentLevel(gameData!.Player);

        Unwritten.Keep(gameData, isNewer, CloudCommittedRevision);
    }

    /// <summary>Stores the current level in the player record and returns an action that undoes this.</summary>
    static Action StoreCurrentLevel(PlayerData player)
    {
        if (GlobalVariables.CurrentLevelData is not { } level)
            return () => { };

        var before = player.GetCurrentLevelValuesVirtual();
        player.SetCurrentLevelValuesVirtual(level);
        return () =>
        {
            if (before is null)
                player.DeleteLevel(PlayerData.CurrentLevelKey);
            else
                player.SetCurrentLevelValuesVirtual(before);
        };
    }

    GameData RecoverSave(Func<GameData, long> revision) =>
        Facade.Recover(MainFile, prepare, BackupFile, ProtectedFile, MigrationSourceFile, revision);

    long ObserveSaveRevision(GameData candidate)
    {
        highestSaveRevision = Math.Max(highestSaveRevision, candidate.SaveRevision);
        return candidate.SaveRevision;
    }
}
