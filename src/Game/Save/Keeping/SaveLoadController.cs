using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Owns the player's main save: loads or recovers it when the scene starts, then writes it periodically and on request. Play and ordinary
/// saves wait until start-up preparation has accepted it. The win streak, the hat rush and the challenge calendar each have a class of this
/// name for their preferences.
/// </summary>
[Order(ExecutionOrder.Save)]
public sealed partial class SaveLoadController : Component
{
    internal const string MainFile = "GameData";
    internal const string BackupFile = "BackupGameData";
    internal const string ProtectedFile = "PreMigrationGameData_A1";
    internal const string MigrationSourceFile = MigrationSourceArchive.SourceName;

    static readonly Action<GameData> validate = GameDataValidation.ValidateForSave;
    static readonly Action<GameData> prepare = GameDataValidation.PrepareForLoad;

    readonly SaveHealthTelemetry saveHealth = new();
    GameData? gameData;
    bool cloudWritesPaused;

    public static SaveLoadController? Instance => The<SaveLoadController>();

    /// <summary>The save is loaded and accepted: the game may change state, pay rewards and save.</summary>
    public static bool IsGameDataReady => Instance is { IsReady: true };

    public DataManagerFacadeAdapter Facade { get; set; } = new();

    public SaveStartupState StartupState { get; private set; }

    public bool IsReady => !cloudWritesPaused && StartupState == SaveStartupState.Ready && HasOwnedGameData;

    /// <summary>The published save is the one this controller loaded.</summary>
    public bool HasOwnedGameData => !HasLoadError && gameData is not null && gameData == GlobalVariables.GameData;

    public bool CanPrepareStartup => StartupState == SaveStartupState.Loading && HasOwnedGameData;

    /// <summary>A reset failed, and there is no save to play with.</summary>
    public bool HasLoadError { get; private set; }

    /// <summary>An interrupted grant can only be finished by restarting the program.</summary>
    public bool RequiresApplicationRestart { get; private set; }

    /// <summary>Where reports on loading and saving go.</summary>
    public Action<IReadOnlyDictionary<string, object>> SaveHealthSink { get; set; } = SaveHealthTelemetry.Send;

    protected override void WhenCreated()
    {
        gameData = LoadGameData();
        GlobalVariables.GameData = gameData;
    }

    protected override void WhenActive() => this.Listen(saveEvents, OnSaveGameData);

    protected override void EachFrame()
    {
        if (StartupState is SaveStartupState.RetryableFailure or SaveStartupState.RecoveryNeeded)
            SaveStartupRecovery.Show(this);
        else if (IsReady && RecoveryNeedsCloudRead)
            RequestCloudRead();

        ProcessSaveRequests();
    }

    protected override void WhenDestroyed()
    {
        StopSaveRequests();
        if (IsReady)
            KeepForNextScene();
    }
}

public enum SaveStartupState : byte
{
    Loading,
    Ready,

    /// <summary>The start-up steps failed, but the save itself is sound.</summary>
    RetryableFailure,

    /// <summary>The save can't be used without recovery.</summary>
    RecoveryNeeded,
}
