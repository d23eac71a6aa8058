namespace Quenmarsh.Vellacor.Endless;

/// <summary>How far the player has come in the level. It only ever fills up; a new level begins with an empty one.</summary>
public sealed partial class CheckPointBarUIController : Component
{
    Tween? filling;
    float aim;

    /// <summary>Fills up to a share of the way; one that lies behind changes nothing.</summary>
    /// <param name="fillAmount">From 0 to 1.</param>
    /// <param name="isRealUpdate">False: just a sign that something happened.</param>
    /// <param name="raiseDDAEvent">Let the difficulty engine know.</param>
    public void SetFillBarValue(float fillAmount, bool isRealUpdate, bool raiseDDAEvent)
    {
        if (isRealUpdate)
            Keep(fillAmount, raiseDDAEvent);

        fillAmount = Math.Clamp(fillAmount, 0, 1);
        if (fillAmount <= aim)
            return;

        aim = fillAmount;
        filling?.Kill();
        filling = Tweens.Value(this, bar.Share, aim, GlobalVariables.CheckPointBarFillDuration, Show).With(Ease.Linear);
        if (isRealUpdate)
            bar.Beat();
    }

    /// <summary>Shows a share of the way at once, be it less than before.</summary>
    public void SetFillBarValueImmediate(float fillAmount, bool isRealUpdate)
    {
        filling?.Kill();
        aim = Math.Clamp(fillAmount, 0, 1);
        Show(aim);
        if (isRealUpdate)
            Keep(aim, raiseDDAEvent: true);
    }

    public void ResetFillBarImmediate() => SetFillBarValueImmediate(0, isRealUpdate: false);

    public float GetFillBarAmount() => bar.Share;

    public void Activation(bool value) => Object.SetActive(value);

    /// <summary>The save remembers the quarter.</summary>
    static void Keep(float share, bool raiseDDAEvent)
    {
        GetSetPlayerDataValues.SetProgressInCP(Math.Clamp((int)MathF.Floor(4 * share) + 1, 1, 4));
        if (raiseDDAEvent)
            GameEventManager.Instance?.Raise(share, EventTypes.CheckPointBarRealCheckForDDA);
    }

    void Show(float share)
    {
        bar.Share = share;
        bar.Text = $"{MathF.Round(100 * share)}%";
    }
}
