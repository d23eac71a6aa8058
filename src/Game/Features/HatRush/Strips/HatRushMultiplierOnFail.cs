namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>Shows what giving up loses: the multiplier drains to the first step, again and again.</summary>
public sealed class HatRushMultiplierOnFail : HatRushMultiplierTrack
{
    const float CycleSeconds = 2.5f;

    protected override bool IsCompact => true;

    protected override void WhenActive() => StartSequence(AnimateLoop());

    IEnumerator<Wait> AnimateLoop()
    {
        while (true)
        {
            var current = Race.GetMultiplierIndex();
            ShowLost(current);
            Slide(current, 0, hops: true);
            yield return CycleSeconds;
        }
    }
}
