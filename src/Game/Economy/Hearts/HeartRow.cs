namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's hearts side by side: his own, the one at stake in the level, and places for those to come. Below, when the next one comes.</summary>
public sealed partial class HeartRow : Component
{
    protected override void WhenActive()
    {
        this.Listen(EventTypes.HEART_COUNT_CHANGED, ShowHearts);
        ShowHearts(null);
        StartSequence(TellTime());
    }

    IEnumerator<Wait> TellTime()
    {
        while (true)
        {
            nextHeart.Text = HeartController.Instance?.TimerText ?? "";
            yield return 1;
        }
    }
}
