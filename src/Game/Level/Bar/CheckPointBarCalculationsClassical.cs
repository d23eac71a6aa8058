namespace Quenmarsh.Vellacor.Endless;

/// <summary>The oldest bar shows the plain share and runs round when it overflows. What creeps in between is collected and shown in one go.</summary>
public sealed class CheckPointBarCalculationsClassical
{
    const float StepOfShare = 0.1f;
    const float ShortestStep = 0.01f;
    const float LongestStep = 0.015f;
    const float AfterFill = 0.1f;

    readonly List<float> fakeFillBarValues = [];

    float additive;

    /// <summary>Where the bar would be with all that was collected; null: where it is.</summary>
    float? simulatedFillBarAmount;
    Tween? executeTween;

    static CheckPointBarUIController? Bar => CheckPointBarCalculations.Bar;

    public void CalculateAndSetFillBarValue(CheckpointDistance way, bool isRealUpdate)
    {
        if (!isRealUpdate)
        {
            Creep(way);
            return;
        }

        additive = 0;
        simulatedFillBarAmount = way.Share >= 1 ? way.Share % 1 : way.Share;
        fakeFillBarValues.Clear();
        Bar?.SetFillBarValue(way.Share, isRealUpdate: true, raiseDDAEvent: true);
    }

    void Creep(CheckpointDistance way)
    {
        var withOneMore = Math.Clamp(way.Share + (way.Span == 0 ? 0 : 1f / way.Span), 0, 1);
        var from = simulatedFillBarAmount ?? Bar?.GetFillBarAmount() ?? 0;
        additive += (way.Share == 0 ? withOneMore : way.Share) * StepOfShare;
        var limit = Math.Min(from + Chance.Range(ShortestStep, LongestStep), withOneMore);
        simulatedFillBarAmount = Math.Clamp(from + additive, 0, Math.Max(0, limit));
        fakeFillBarValues.Add(simulatedFillBarAmount.Value);
        if (executeTween is not { IsAlive: true })
            executeTween = Tweens.Later(Bar, GlobalVariables.CheckPointBarFillDuration + AfterFill, ShowCollected).Unscaled();
    }

    void ShowCollected()
    {
        if (fakeFillBarValues.Count == 0)
            return;

        Bar?.SetFillBarValue(fakeFillBarValues.Max(), isRealUpdate: false, raiseDDAEvent: false);
        fakeFillBarValues.Clear();
        simulatedFillBarAmount = null;
    }
}
