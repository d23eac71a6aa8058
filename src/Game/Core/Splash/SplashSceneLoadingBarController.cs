namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows that the game is loading, and goes on to the next scene as soon as somebody asks for it.</summary>
public sealed partial class SplashSceneLoadingBarController : Component
{
    const float SecondsToFill = 2;
    const float SecondsForDot = 0.4f;

    float timer;
    int dots;
    bool isLoadingNextScene;

    public static SplashSceneLoadingBarController? Instance => The<SplashSceneLoadingBarController>();

    /// <summary>The bar runs full and the scene changes. Nothing waits for the bar.</summary>
    public void ToTheNextScene(int sceneIndex)
    {
        if (GlobalVariables.RemoteConfigRecord is not { } config)
        {
            Log.Error($"Scene {sceneIndex} can't be loaded before there is a configuration");
            return;
        }

        if (isLoadingNextScene)
            return;

        isLoadingNextScene = true;
        config.ChallengeModeActive |= config.CalendarActive;
        GlobalVariables.LastLoadingBarFillAmount = loadingBar.Share;
        StartSequence(Load(sceneIndex));
    }

    protected override void WhenStarted()
    {
        loadingBar.Share = GlobalVariables.LastLoadingBarFillAmount;
        ShowText();
    }

    protected override void EachFrame()
    {
        if (!isLoadingNextScene)
            loadingBar.Share = Math.Min(1, loadingBar.Share + Time.Delta / SecondsToFill);

        timer += Time.Delta;
        if (timer < SecondsForDot)
            return;

        timer = 0;
        dots++;
        ShowText();
    }

    IEnumerator<Wait> Load(int sceneIndex)
    {
        loadingBar.Share = 1;
        yield return Wait.NextFrame;
        Scenes.Load(sceneIndex);
    }

    void ShowText() => loadingText.Text = Texts.Get("SplashScene_Loading") + new string('.', dots % 3 + 1);
}
