namespace Quenmarsh.Vellacor.Endless;

/// <summary>Developer mode and level jumps.</summary>
partial class LevelManager
{
    const int MaxCustomLevel = 1000;
    public const string DevelopmentModeKey = "Debug_DevelopmentModeActive";
    const string DevelopmentButtonsKey = "Debug_DevelopmentButtonsActive";

    /// <summary>Development builds show the log, the debug panel and cheats.</summary>
    public BuildTypes BuildType { get; private set; } = BuildTypes.RELEASE;

    /// <summary>Shown to developers only. Scenes fill the list while they are built.</summary>
    public List<SceneObject> BuildTypeObjects { get; } = [];

    /// <summary>Buttons that developers can hide, to see the game as players do.</summary>
    public List<SceneObject> DebugButtonObjects { get; } = [];

    public static bool AreDebugButtonsShown => !Preferences.Has(DevelopmentButtonsKey) || Preferences.GetFlag(DevelopmentButtonsKey);

    public void ChangeBuildType()
    {
        if (Runtime.Current.Host.IsDeveloper || Preferences.GetFlag(DevelopmentModeKey))
            BuildType = BuildTypes.DEVELOPMENT;

        foreach (var shown in BuildTypeObjects)
            shown.SetActive(BuildType == BuildTypes.DEVELOPMENT);

        if (Preferences.Has(DevelopmentButtonsKey))
            ShowDebugButtons(Preferences.GetFlag(DevelopmentButtonsKey));
    }

    /// <summary>Jumps ahead to a level and starts it. Returns false if it can't be built.</summary>
    public bool CustomLoadLevel(int realCheckPoint)
    {
        if (!SaveLoadController.IsGameDataReady)
            return false;

        CheckAndPayBorrowedMoney(useStartupSave: false);
        var isBuilt = LoadCustomCheckpoint.CustomLoadLevel(ClampCustomLevelValue(realCheckPoint));
        GlobalVariables.CustomLoadLevel = -1;
        if (!isBuilt)
            return false;

        GlobalVariables.IsRestarted = false;
        GamePlayUIController.Instance?.CheckPointBarUIController.UpdateBadgeText();
        GamePlayUIController.Instance?.ChangeInteractableGamePlayCanvasGroup(true);
        CreateLevel(GameStates.PLAYING, isCustomJump: true);
        return true;
    }

    /// <summary>Never below the current level, as its rewards are already paid.</summary>
    public static int ClampCustomLevelValue(int realCheckPoint) =>
        realCheckPoint == -1 ? -1 : Math.Max(Math.Min(realCheckPoint, MaxCustomLevel), Math.Max(1, GetSetPlayerDataValues.GetCheckPointRealStage()));

    public void ActivationAllDebugObjects(bool value)
    {
        ShowDebugButtons(value);
        Preferences.SetFlag(DevelopmentButtonsKey, value);
        Preferences.Flush();
    }

    void ShowDebugButtons(bool value)
    {
        foreach (var button in DebugButtonObjects)
            button.SetActive(value);
    }
}

public enum BuildTypes : byte { DEVELOPMENT, RELEASE }
