using Quenmarsh.Vellacor.Endless.CloudSave;
using static Quenmarsh.Vellacor.Endless.EventTypesChallengeMode;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Loads and writes the challenge save, a file apart from the main save. A damaged file is set aside, and a new one begins.</summary>
public sealed class ChallengeSaveLoadController : Component
{
    public const string SaveFileName = "ChallangeGameData";

    const float RetrySeconds = 1;

    ChallengeGameData? gameData;
    bool loadCompleted;
    bool isReadFaultLogged;
    long restoreVersion;

    public static ChallengeSaveLoadController? Instance => The<ChallengeSaveLoadController>();

    /// <summary>True while a root is loaded and no cloud restore has come between. Levels open only then.</summary>
    public static bool HasUsableData => Instance is { CanSave: true };

    public static bool HasFinishedLoading => Instance is { loadCompleted: true };

    public DataManagerFacadeAdapter Facade { get; set; } = new();

    bool CanSave => gameData is not null && GlobalVariables.ChallengeGameData is not null && CloudRestoreBoundary.CanUse(restoreVersion);

    /// <summary>Does nothing without usable data. Throws if the file can't be written.</summary>
    public void SaveGameData(string fileName)
    {
        if (!CanSave)
            return;

        gameData = GlobalVariables.ChallengeGameData;
        Facade.Save(gameData, fileName, Validate, Prepare);
    }

    /// <summary>Saves, and logs a failure; the root stays in memory for the next save.</summary>
    public void SaveOrLog()
    {
        try
        {
            SaveGameData(SaveFileName);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error("The challenge save could not be written", error);
        }
    }

    /// <summary>Writes the root before a backup reads it.</summary>
    /// <exception cref="InvalidOperationException">The save isn't loaded or usable.</exception>
    public void FlushCloudBackup()
    {
        if (!loadCompleted && !Object.IsActive)
            return;

        if (!CanSave)
            throw new InvalidOperationException("Challenge is not ready for capture.");

        SaveGameData(SaveFileName);
    }

    public void SaveAndBackUp()
    {
        SaveOrLog();
        if (CanSave)
            CloudBackupRuntime.RequestLiveOpsBackup();
    }

    protected override void WhenActive() =>
        this.Listen([CHALLENGE_LEVEL_CLOSED, CHALLENGE_NEW_LEVEL_AVAILABLE, CHALLENGE_LEVEL_UNLOCKED], SaveAndBackUp);

    protected override void WhenStarted() => StartSequence(LoadAfterRestore());

    protected override void WhenPaused(bool paused)
    {
        if (paused)
            SaveOnLeaving();
    }

    protected override void WhenQuitting() => SaveOnLeaving();

    static void Prepare(ChallengeGameData? root)
    {
        root?.CheckNewFields();
        Validate(root);
    }

    static void Validate(ChallengeGameData? root)
    {
        if (root is null)
            throw new InvalidDataException("Challenge save root is null.");
        if (root.ChallangeLevelData?.LevelDatas is not { } records || records.Contains(null!))
            throw new InvalidDataException("Challenge level data is null.");
    }

    IEnumerator<Wait> LoadAfterRestore()
    {
        while (!CloudRestoreBoundary.IsReady || !TryLoad())
            yield return CloudRestoreBoundary.IsReady ? RetrySeconds : Wait.NextFrame;

        GlobalVariables.ChallengeGameData = gameData!;
        loadCompleted = true;
    }

    /// <summary>False while the disk refuses, for instance because another program holds the file.</summary>
    bool TryLoad()
    {
        restoreVersion = CloudRestoreBoundary.Version;
        try
        {
            gameData = Recover();
            return true;
        }
        catch (Exception error) when (DataManagerFacadeAdapter.IsStorageReadFailure(error))
        {
            if (!isReadFaultLogged)
                Log.Warning($"The challenge save can't be read yet: {error.Message}");

            isReadFaultLogged = true;
            return false;
        }
    }

    /// <summary>The calendar's days and gifts are stored elsewhere, so little is lost with a damaged file.</summary>
    ChallengeGameData Recover()
    {
        try
        {
            return Facade.FileExists(SaveFileName) ? Facade.Recover<ChallengeGameData>(SaveFileName, Prepare) : new();
        }
        catch (FileNotFoundException)
        {
            return new();
        }
        catch (Exception error) when (!DataManagerFacadeAdapter.IsStorageReadFailure(error))
        {
            Log.Error($"Challenge save recovery failed. Existing save evidence was preserved. Error={error.Message}");
            Facade.SetAside(SaveFileName);
            return new();
        }
    }

    /// <summary>Leaving the game in the middle of a level counts as a failed attempt.</summary>
    void SaveOnLeaving()
    {
        if (!CanSave || GlobalVariables.RemoteConfigRecord is not { ChallengeModeActive: true })
            return;

        if (GameStateManager.IsInChallenge && ChallengeModeGamePlayManager.Instance is { } flow
            && !flow.CheckChallengeLevelState(ChallengeLevelStates.None, ChallengeLevelStates.SelectionMenu, ChallengeLevelStates.Complete))
        {
            // The last move may win the level as it lands. A won level isn't marked.
            TransferController.Instance?.FinishTransfers();
            flow.CurrentRecord?.MarkFailed();
        }

        SaveOrLog();
    }
}
