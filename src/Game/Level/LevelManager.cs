namespace Quenmarsh.Vellacor.Endless;

/// <summary>Prepares the game after its save is loaded, and loads levels.</summary>
[Order(-500)]
public sealed partial class LevelManager : Component
{
    const string DevelopmentModeKey = "Debug_DevelopmentModeActive";

    public static LevelManager? Instance => The<LevelManager>();

    /// <summary>Developers see more: the log, the debug panel, cheats.</summary>
    public BuildTypes BuildType { get; private set; } = BuildTypes.RELEASE;

    protected override void WhenCreated()
    {
        if (Runtime.Current.Host.IsDeveloper || Preferences.GetInt(DevelopmentModeKey, 0) == 1)
            BuildType = BuildTypes.DEVELOPMENT;
    }

    /// <summary>Nothing is kept yet, so everyone begins anew.</summary>
    protected override void WhenStarted()
    {
        GlobalVariables.RemoteConfigRecord = new RemoteConfigData { RemoteAllTables = LoadDefaultLevels.Load() };
        GlobalVariables.GameData = new GameData(1, 1, default, default, 1, default, default, 1, 1);
        var level = GlobalVariables.CurrentLevelData = CheckRemoteLevelData.GetLevelData(1);
        MoneyManager.Instance?.SetMoneyAmount(MainEconomyController.Instance?.GetStartMoneyAmount() ?? level.GetStartMoneyAmount());
        LoadLevel();
    }

    /// <summary>Begins to play the level that the player is at.</summary>
    public void LoadLevel()
    {
        GameStateManager.Instance?.ChangeState(GameStates.PLAYING);
        if (GamePlayManager.Instance is { } play)
            StartSequence(play.SetCreatedLevelValues(isCustomJump: false));
    }
}

public enum BuildTypes : byte { DEVELOPMENT, RELEASE }
