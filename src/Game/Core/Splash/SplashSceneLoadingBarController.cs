/*
 * Fills the loading bar over time and lets the dots run until ToTheNextScene is called, which
 * fills the bar and loads the scene. The bar's share is kept in GlobalVariables, so a later splash
 * goes on from there.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows that the game is loading, and goes on to the next scene as soon as somebody asks for it.</summary>
public sealed partial class SplashSceneLoadingBarController : Component
{
    const float SecondsToFill = 2;
    const float SecondsForDot = 0.4f;
    const int MostDots = 3;

    float timer;
    int dots;
    bool isLoadingNextScene;

    public static SplashSceneLoadingBarController? Instance => The<SplashSceneLoadingBarController>();

    /// <summary>The bar runs full and the scene changes. Nothing waits for the bar.</summary>
    public void ToTheNextScene(int sceneIndex)
    {
        GlobalVariables.LastLoadingBarFillAmount = loadingBar.Share;
        // Refused before isLoadingNextScene is set, so a later call can still succeed once the
        // config is there.
        if (GlobalVariables.RemoteConfigRecord is not { } config)
        {
            Log.Error($"[SplashSceneLoadingBarController] LoadScene blocked | reason=remote_config_data_null | sceneIndex={sceneIndex}");
            return;
        }

        config.ChallengeModeActive |= config.CalendarActive;
        if (isLoadingNextScene)
        {
            CustomLogger.Log($"[SplashSceneLoadingBarController] LoadScene skipped | reason=already_loading | sceneIndex={sceneIndex}", CustomLogger.Color.Yellow);
            return;
        }

        // Set before the sequence starts: it turns away further calls and stops EachFrame from
        // changing the bar.
        isLoadingNextScene = true;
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
        // Gives the full bar a frame to be drawn before the load begins.
        yield return Wait.NextFrame;
        CustomLogger.Log($"[SplashSceneLoadingBarController] LoadScene requested | sceneIndex={sceneIndex}", CustomLogger.Color.Cyan);
        Kit.FadeAcrossReload(Object);
        Scenes.Load(sceneIndex);
    }

    /// <summary>The word stands still while its dots come and go.</summary>
    void ShowText()
    {
        var text = Texts.Get("SplashScene_Loading");
        // The text holds all three dots from the start, and only the number of shown characters
        // changes.
        loadingText.Text = text + new string('.', MostDots);
        // Shows one to three dots: dots = 0, 1, 2, 3 gives 1, 2, 3, 1.
        loadingText.ShownCharacters = text.Length + dots % MostDots + 1;
    }
}
