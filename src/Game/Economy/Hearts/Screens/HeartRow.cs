namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the player's hearts, the one at stake in the level, the missing ones, and the refill timer.</summary>
public sealed partial class HeartRow : Component
{
    protected override void WhenActive()
    {
        HeartController.Instance?.DisplayChanged += Refresh;
        Refresh();
    }

    protected override void WhenInactive() => HeartController.Instance?.DisplayChanged -= Refresh;

    void Refresh()
    {
        if (HeartController.Instance is not { } hearts)
            return;

        ShowHearts(hearts.currentHeartAmount, GameStateManager.IsAtHome ? hearts.currentHeartAmount : hearts.OwnHearts, hearts.GetMaxHeartAmount());
        heartTimerTitleText.Text = Texts.Get(hearts.isEndlessHeartActive ? "Heart_LifeExpiresIn" : "Heart_TimeToNextLife");
        heartTimerTitleText.Object.SetActive(hearts.isEndlessHeartActive || !hearts.IsHeartFull);
        heartTimer.Text = hearts.TimerText;
    }
}
