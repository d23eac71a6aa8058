/*
 * Builds the stopwatch, the number and the bar in BuildLook, which must run before either setter.
 * Text and bar fill arrive through separate calls, so the caller has to send both to keep them in
 * step.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The plate with the time that is left, as text and as a bar.</summary>
public sealed class ChallengeLevelTimerArea : Component
{
    public const float Width = 306;

    const int FewSeconds = 10;
    const float BlinkScale = 0.95f;

    Label counterText = null!;
    ProgressBar counterBar = null!;

    public void SetSliderFillAmount(float share) => counterBar.Share = share;

    /// <summary>Shows the time and blinks once.</summary>
    public void SetCounterTextValue(int seconds)
    {
        // The limit is inclusive: 10 seconds turns the bar red, 11 keeps it teal, and added time
        // brings teal back on the next call.
        var isLow = seconds <= FewSeconds;
        CounterText.Show(counterText, ChallengeModeTimerController.Format(seconds), isLow, BlinkScale);
        counterBar.Color = isLow ? Palette.Red : Palette.Teal;
    }

    public void ActivationCounterBackground(bool value) => Object.SetActive(value);

    protected override void BuildLook()
    {
        Kit.Picture(Object, new IconArt(Icon.Stopwatch, 80)).CentredAt(58, 49);
        counterText = CounterText.Add(Object, size: 52).At(196, 34, 170);
        counterBar = Kit.Bar(Object, 176, Palette.Teal, height: 22).At(108, 66);
    }
}
