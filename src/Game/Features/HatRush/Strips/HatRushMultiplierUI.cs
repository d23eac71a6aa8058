namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The reward panel's multiplier strip: the hat jumps from the step just paid to the next, and the selection follows.</summary>
public sealed class HatRushMultiplierUI : HatRushMultiplierTrack
{
    const float MoveDelaySeconds = 0.25f;
    const float MoveSeconds = 0.75f;
    const float PulseDelaySeconds = 0.5f;
    const float PulseSeconds = 0.5f;
    const float PulseStrength = 0.15f;

    protected override bool IsCompact => true;

    /// <param name="animation">With <paramref name="loop"/> false the hat jumps; without it the change plays a sound instead.</param>
    /// <param name="loop">For a restart: no jump and no sound, and without <paramref name="animation"/> no wait either.</param>
    public void SetUserMultiplier(int previousIndex, int currentIndex, bool animation, bool loop)
    {
        var hasChanged = previousIndex != currentIndex;
        var (jumps, isInstant) = (animation && !loop, loop && !animation);
        ResetTo(previousIndex);
        if (!hasChanged)
            Pulse();

        var move = Tweens.Value(this, 0, 1, isInstant ? 0 : MoveSeconds, share =>
            PlaceHat(float.Lerp(previousIndex, currentIndex, share), jumps ? MathF.Sin(share * MathF.PI) : 0));
        Own(move.With(Ease.InOutQuint).After(isInstant ? 0 : MoveDelaySeconds).OnComplete(() =>
        {
            ShowPosition(currentIndex);
            if (hasChanged)
                Pulse();

            if (hasChanged && !animation && !loop)
                AudioEnum.LiveOpsMainPageProgressionBarComplete.Raise();
        }));
    }

    void Pulse() => Own(plate.Punch(PulseStrength, PulseSeconds, vibrations: 2).After(PulseDelaySeconds));
}
