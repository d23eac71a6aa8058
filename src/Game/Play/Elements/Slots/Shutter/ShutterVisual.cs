/*
 * Keeps the open amount of one shutter and moves it towards the target that SetState sets. A
 * change either runs as a sequence, frame by frame, or jumps to its end; both ways finish in
 * Complete, which raises TransitionCompleted. The art listens to PoseChanged and reads OpenAmount
 * when it draws.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Rolls a shutter between closed (0) and open (1). A slot's or a coin's art draws the amount.</summary>
public sealed class ShutterVisual : Component
{
    const float TransitionSeconds = 0.3f;

    Sequence? transition;
    float targetOpenAmount = 1;

    public event Action? TransitionCompleted;

    /// <summary>Raised whenever the art must be redrawn.</summary>
    public event Action? PoseChanged;

    /// <summary>While this is true, closing waits: a shutter never closes over a flying coin.</summary>
    public Func<bool>? HasMovingCoins { get; set; }

    public bool HasShutter { get; private set; }

    public float OpenAmount { get; private set; } = 1;

    public bool IsFullyOpen => OpenAmount >= 1;

    public void SetState(bool hasShutter, ShutterState state, bool animate)
    {
        // Stopped first, or the old sequence would go on changing the amount alongside the new
        // one.
        transition?.Stop();
        // Reads HasShutter before the next line replaces it: a shutter that has just appeared or
        // gone jumps to its pose, and only one that was there and stays rolls.
        animate &= HasShutter && hasShutter && Object.IsActive;
        HasShutter = hasShutter;
        targetOpenAmount = state == ShutterState.Open ? 1 : 0;
        if (animate)
            transition = StartSequence(Animate());
        else
            Complete();
    }

    protected override void WhenInactive()
    {
        // The amounts differ only while a transition is unfinished. Jumping to the end here means
        // that TransitionCompleted is still raised.
        if (OpenAmount != targetOpenAmount)
            Complete();
    }

    IEnumerator<Wait> Animate()
    {
        if (targetOpenAmount == 0)
        {
            // The first check comes one frame later, so it also sees coins that start to move
            // after SetState in the same frame.
            yield return Wait.NextFrame;
            while (HasMovingCoins?.Invoke() == true)
                yield return Wait.NextFrame;
        }

        var start = OpenAmount;
        // Speed stays the same for part of the way: from 0.4 to 1 takes 0.3 × 0.6 = 0.18 seconds.
        // With no distance left, the loop is skipped.
        var seconds = TransitionSeconds * MathF.Abs(targetOpenAmount - start);
        for (var elapsed = Time.Delta; elapsed < seconds; elapsed += Time.Delta)
        {
            ApplyPose(float.Lerp(start, targetOpenAmount, Easing.At(Ease.InOutSine, elapsed / seconds)));
            yield return Wait.NextFrame;
        }

        Complete();
    }

    void Complete()
    {
        ApplyPose(targetOpenAmount);
        TransitionCompleted?.Invoke();
    }

    void ApplyPose(float amount)
    {
        OpenAmount = amount;
        PoseChanged?.Invoke();
    }
}
