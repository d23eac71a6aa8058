/*
 * Fills the classical bar along two paths. A real update sends the raw share to the bar at once
 * and discards the queued cosmetic steps. Other moves only add a small simulated step to a list,
 * and a delayed callback then shows the highest one. Both paths write the simulated fill, from
 * which the next step starts.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The classical bar: shows the raw share and wraps on overflow. Cosmetic steps are batched and shown together.</summary>
public sealed class CheckPointBarCalculationsClassical
{
    const float StepOfShare = 0.1f;
    const float ShortestStep = 0.01f;
    const float LongestStep = 0.015f;
    const float DelayAfterFillSeconds = 0.1f;

    readonly List<float> fakeFillBarValues = [];

    float additive;

    /// <summary>The fill including the batched cosmetic steps; null if there are none.</summary>
    float? simulatedFillBarAmount;
    Tween? executeTween;

    static CheckPointBarUIController? Bar => CheckPointBarCalculations.Bar;

    public void CalculateAndSetFillBarValue(CheckpointDistance distance, bool isRealUpdate)
    {
        if (!isRealUpdate)
        {
            AdvanceCosmetically(distance);
            return;
        }

        additive = 0;
        // Cosmetic steps continue from the wrapped share: 1.25 leaves 0.25 here, while the bar
        // itself gets 1.25.
        simulatedFillBarAmount = distance.Share >= 1 ? distance.Share % 1 : distance.Share;
        fakeFillBarValues.Clear();
        Bar?.SetFillBarValue(distance.Share, isRealUpdate: true, raiseDDAEvent: true);
    }

    void AdvanceCosmetically(CheckpointDistance distance)
    {
        var withOneMore = Math.Clamp(distance.Share + (distance.Span == 0 ? 0 : 1f / distance.Span), 0, 1);
        var from = simulatedFillBarAmount ?? Bar?.GetFillBarAmount() ?? 0;
        // Grows with each cosmetic move until a real update zeroes it; the limit below still caps
        // a single step at 0.015.
        additive += (distance.Share == 0 ? withOneMore : distance.Share) * StepOfShare;
        var limit = Math.Min(from + Chance.Range(ShortestStep, LongestStep), withOneMore);
        simulatedFillBarAmount = Math.Clamp(from + additive, 0, Math.Max(0, limit));
        fakeFillBarValues.Add(simulatedFillBarAmount.Value);
        if (executeTween is not { IsAlive: true })
            executeTween = Tweens.Later(Bar, GlobalVariables.CheckPointBarFillDuration + DelayAfterFillSeconds, ShowCollected).Unscaled();
    }

    void ShowCollected()
    {
        // A real update empties the list without cancelling the tween, so the callback can find
        // nothing to show.
        if (fakeFillBarValues.Count == 0)
            return;

        Bar?.SetFillBarValue(fakeFillBarValues.Max(), isRealUpdate: false, raiseDDAEvent: false);
        fakeFillBarValues.Clear();
        simulatedFillBarAmount = null;
    }
}
