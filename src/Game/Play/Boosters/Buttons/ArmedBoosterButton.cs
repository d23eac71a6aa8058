namespace Quenmarsh.Vellacor.Endless;

/// <summary>The tile of a booster that is armed. While it is, the bar is locked and a hint card covers it.</summary>
public abstract class ArmedBoosterButton : BoosterBarButton
{
    protected static void HideHint() => Bar?.Hint.Hide();

    protected static void ShakePopup() => Bar?.Hint.Shake();

    protected void OnArmed()
    {
        UpdateButtonUI();
        LockBar();
        Bar?.Hint.Show(Info);
    }

    protected void OnDisarmed()
    {
        UpdateButtonUI();
        HideHint();
        ReleaseBar();
    }

    /// <summary>A hidden bar can't show or cancel an armed booster.</summary>
    protected override void WhenInactive()
    {
        base.WhenInactive();
        (BoosterController.Of(BoosterType) as ArmedBoosterController)?.Cancel();
    }
}
