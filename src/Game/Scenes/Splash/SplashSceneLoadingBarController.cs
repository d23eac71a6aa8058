using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The splash screen's loading bar; loads the next scene on request.</summary>
public sealed partial class SplashSceneLoadingBarController : Component, ILanguageChanged
{
    const int GameSceneIndex = 2;
    const float FillSeconds = 2;
    const float DotSeconds = 0.4f;
    const int MaxDots = 3;

    /// <summary>Virus scanners and backups hold a file for a moment. Without its save, the game would have to play on a temporary one.</summary>
    const double MaxWaitForSave = 10;

    /// <summary>Shorter waits need no explanation.</summary>
    const double ExplainWaitAfterSeconds = 1;

    float timer;
    int dots;
    bool isLoadingNextScene;

    public static SplashSceneLoadingBarController? Instance => The<SplashSceneLoadingBarController>();

    public bool IsCurrentSplash => Object.Scene == Scenes.Current && Object.Scene.Name == SplashScene.Name;

    /// <summary>Fills the bar and loads the scene without waiting for the bar's animation.</summary>
    /// <returns>False if the load was refused because there is no configuration yet.</returns>
    public bool ToTheNextScene(int sceneIndex)
    {
        CustomLogger.Log(
            $"[SplashSceneLoadingBarController] ToTheNextScene requested | sceneIndex={sceneIndex} | hasLoadingBar=True"
            + $" | hasRemoteConfig={GlobalVariables.RemoteConfigRecord is not null} | hasLogController={LogController.Instance is not null}",
            CustomLogger.Color.Cyan);
        GlobalVariables.LastLoadingBarFillAmount = loadingBar.Share;
        LogController.Instance?.EndTime = Time.Real;
        if (GlobalVariables.RemoteConfigRecord is not { } config)
        {
            Log.Error($"[SplashSceneLoadingBarController] LoadScene blocked | reason=remote_config_data_null | sceneIndex={sceneIndex}");
            return false;
        }

        config.ChallengeModeActive |= config.CalendarActive;
        if (isLoadingNextScene)
        {
            CustomLogger.Log($"[SplashSceneLoadingBarController] LoadScene skipped | reason=already_loading | sceneIndex={sceneIndex}", CustomLogger.Color.Yellow);
            return true;
        }

        isLoadingNextScene = true;
        StartSequence(Load(sceneIndex));
        return true;
    }

    public void LanguageChanged() => ShowText();

    protected override void WhenStarted()
    {
        if (IsCurrentSplash)
            CloudRollout.BeginSplash(Object.Scene);

        loadingBar.Share = GlobalVariables.LastLoadingBarFillAmount;
        ShowText();
    }

    protected override void EachFrame()
    {
        if (!isLoadingNextScene)
            loadingBar.Share = Math.Min(1, loadingBar.Share + Time.Delta / FillSeconds);

        timer += Time.Delta;
        if (timer < DotSeconds)
            return;

        timer = 0;
        dots++;
        ShowText();
    }

    IEnumerator<Wait> Load(int sceneIndex)
    {
        loadingBar.Share = 1;
        yield return sceneIndex == GameSceneIndex ? StartSequence(BackgroundMetaRegistryy.PreloadAsync()) : Wait.NextFrame;
        CustomLogger.Log($"[SplashSceneLoadingBarController] LoadScene requested | sceneIndex={sceneIndex}", CustomLogger.Color.Cyan);
        if (sceneIndex == GameSceneIndex)
        {
            for (var start = Time.Real; Time.Real < start + MaxWaitForSave && SaveLoadController.IsSaveHeld;)
            {
                explanation.SetActive(Time.Real > start + ExplainWaitAfterSeconds);
                yield return Wait.NextFrame;
            }

            if (StartSequence(FinishCloudWork()) is { IsRunning: true } cloudWork)
                yield return cloudWork;

            if (!IsCurrentSplash)
                yield break;
        }

        Kit.FadeAcrossReload(Object);
        Scenes.Load(sceneIndex);
    }

    /// <summary>An account deletion and a restore must end before the game scene reads the save. Without such work it takes no frame.</summary>
    IEnumerator<Wait> FinishCloudWork()
    {
        if (IsCurrentSplash && StartSequence(CloudDeletionRuntime.BeforeGameScene()) is { IsRunning: true } deletion)
            yield return deletion;

        if (!IsCurrentSplash)
            yield break;

        CloudRollout.FreezeFromRemoteConfig();
        CloudBackupRuntime.FreezeCatalog();
        var isRestoreComplete = false;
        if (StartSequence(CloudRestoreRuntime.BeforeGameScene(completed => isRestoreComplete = completed)) is { IsRunning: true } restore)
            yield return restore;

        if (!isRestoreComplete)
            EnterLocalRecovery();
    }

    static void EnterLocalRecovery()
    {
        try
        {
            CloudAccountService.EnterLocalRecovery(ownerUncertain: false);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            CustomLogger.Log("Cloud recovery is local-only until its source becomes available.", CustomLogger.Color.Yellow);
        }
    }

    /// <summary>Reserves room for all dots, so that the word doesn't move.</summary>
    void ShowText()
    {
        string text = Texts.Get("SplashScene_Loading");
        loadingText.Text = text + new string('.', MaxDots);
        loadingText.ShownCharacters = text.Length + dots % MaxDots + 1;
    }
}
