using Quenmarsh.SaveLoadManager;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The one way by which a save reaches the disk.</summary>
partial class SaveLoadController
{
    SaveFileReport? lastWriteReport;
    long highestSaveRevision;

    enum WriteMode { Plain, Migration, Paired }

    /// <summary>Writes the main save, and in pairs its backup as well, before it returns.</summary>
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
    /// Gives the save the level in play and its next revision, and writes it. When that fails, the save gets its old level back,
    /// unless the new one may stand on the disk.
    /// </summary>
    void WithCurrentLevel(Action<GameData> write, Func<Exception, bool>? isKept = null)
    {
        if (!HasOwnedGameData)
            throw new InvalidOperationException("Save is blocked until owned campaign data is loaded.");

        var root = gameData!;
        var takeBack = TakeInCurrentLevel(root.Player);
        try
        {
            root.SaveRevision = highestSaveRevision = checked(Math.Max(highestSaveRevision, root.SaveRevision) + 1);
            write(root);
        }
        catch (Exception error) when (isKept?.Invoke(error) != true)
        {
            takeBack();
            throw;
        }
    }

    void KeepForNextScene()
    {
        TakeInCurrentLevel(gameData!.Player);
        Unwritten.Root = gameData;
    }

    /// <summary>Puts the level in play into the save, and returns how to take it out again.</summary>
    static Action TakeInCurrentLevel(PlayerData player)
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
