/*
 * Rescales the board's share so that the bar runs from the level's starting position to its end.
 * BeginLevel or ResumeLevel must set the baseline first; until then, updates are ignored unless
 * the bar is locked. Real updates raise the fill to the rescaled share, while others creep towards
 * a limit near it. LockAtMax holds the bar full until a new start or a reset.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A bar that starts each level empty and never decreases.</summary>
public class CheckPointBarCalculationsNew
{
    const float FakeMaxFill = 0.95f;
    const float FakeAllowance = 0.05f;
    const float FakeStepMax = 0.012f;
    const float FakeStepMin = 0.003f;

    /// <summary>The board's progress when the level began; null between levels.</summary>
    float? baselineFill;
    float currentFill;

    /// <summary>The level is complete, and the next one hasn't begun.</summary>
    public bool IsLockedAtMax { get; private set; }

    static CheckPointBarUIController? Bar => CheckPointBarCalculations.Bar;

    public void CalculateAndSetFillBarValue(CheckpointDistance distance, bool isRealUpdate)
    {
        if (IsLockedAtMax)
            Bar?.SetFillBarValue(1, isRealUpdate: true, raiseDDAEvent: false);
        else if (baselineFill is { } baseline)
            Apply(Normalize(isRealUpdate ? ShareOf(distance) : distance.Share, baseline), isRealUpdate);
    }

    public void BeginLevel(CheckpointDistance distance) => Start(baseline: Math.Clamp(ShareOf(distance), 0, 1), fill: 0);

    public void ResumeLevel(CheckpointDistance distance)
    {
        // With baseline 0 the fill equals the board's share, so a board at 0.6 resumes at 0.6.
        Start(baseline: 0, fill: Math.Clamp(ShareOf(distance), 0, 1));
        Bar?.SetFillBarValueImmediate(currentFill, isRealUpdate: true);
    }

    public void LockAtMax()
    {
        IsLockedAtMax = true;
        currentFill = 1;
        Bar?.SetAllowWrapOnOverflow(false);
        Bar?.SetFillBarValue(1, isRealUpdate: true, raiseDDAEvent: false);
    }

    public void ResetNewStateForNextLevel() => (baselineFill, currentFill, IsLockedAtMax) = (null, 0, false);

    /// <summary>The board's real progress.</summary>
    protected virtual float ShareOf(CheckpointDistance distance) => distance.Share;

    /// <summary>
    /// With baseline 0.2, a share of 0.6 gives 0.4 / 0.8 = 0.5. A baseline of 1 would divide by
    /// zero, so it counts as full.
    /// </summary>
    static float Normalize(float share, float baseline) => baseline >= 1 ? 1 : Math.Clamp((Math.Clamp(share, 0, 1) - baseline) / (1 - baseline), 0, 1);

    void Start(float baseline, float fill)
    {
        (baselineFill, currentFill, IsLockedAtMax) = (baseline, fill, false);
        Bar?.SetAllowWrapOnOverflow(false);
    }

    void Apply(float share, bool isRealUpdate)
    {
        if (!isRealUpdate)
        {
            // A share of 0.5 allows creeping to 0.55; the cap of 0.95 leaves the last stretch to
            // real progress.
            AdvanceCosmetically(Math.Min(share + FakeAllowance, FakeMaxFill));
            return;
        }

        // Cosmetic steps may already be ahead; real progress then raises no DDA event until it
        // overtakes them.
        if (share <= currentFill)
            return;

        currentFill = share;
        Bar?.SetFillBarValue(currentFill, isRealUpdate: true, raiseDDAEvent: true);
    }

    /// <summary>The closer to the limit, the smaller the step.</summary>
    void AdvanceCosmetically(float limit)
    {
        if (currentFill >= limit)
            return;

        // The check above keeps limit over zero. Halfway to it the step is 0.0075, and Min
        // prevents overshooting.
        currentFill = Math.Min(limit, currentFill + float.Lerp(FakeStepMax, FakeStepMin, currentFill / limit));
        Bar?.SetFillBarValue(currentFill, isRealUpdate: false, raiseDDAEvent: false);
    }
}
