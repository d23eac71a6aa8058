namespace Quenmarsh.Vellacor.Endless;

/// <summary>Covers the level scene for a moment with a filling bar and animated dots, then closes itself.</summary>
public sealed partial class GameSceneLoadingCanvas : CanvasPanelBase
{
    const float DurationSeconds = 1.5f;
    const float DotSeconds = 0.4f;
    const int MaxDots = 3;

    /// <summary>Runs once when the overlay finishes; dropped if it is closed earlier.</summary>
    public Action? onCompletedAction;

    float timer;
    float dotTimer;
    int dotChanges;

    public static GameSceneLoadingCanvas? Instance => The<GameSceneLoadingCanvas>();

    public void ChangeLoadingText(int step) => LoadingText.Text = Texts.Get("SplashScene_Loading").ToString() + new string('.', step % MaxDots + 1);

    protected override void WhenActive() => ChangeLoadingText(0);

    protected override void EachFrame()
    {
        timer += Time.Delta;
        dotTimer += Time.Delta;
        loadingBar.Share = timer / DurationSeconds;
        if (dotTimer >= DotSeconds)
        {
            dotTimer = 0;
            ChangeLoadingText(++dotChanges);
        }

        if (timer < DurationSeconds)
            return;

        onCompletedAction?.Invoke();
        ChangeActivation(false);
    }

    protected override void WhenInactive() => (timer, dotTimer, dotChanges, loadingBar.Share, onCompletedAction) = (0, 0, 0, 0, null);
}
