using Quenmarsh.Core.Base.Extensions;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Every few seconds, wiggles a random share of the event buttons below its object.</summary>
public sealed class MainPageIconAnimationController : Component
{
    const float MinSelectionPercentage = 40;
    const float MaxSelectionPercentage = 60;
    const float LoopIntervalSeconds = 2;

    protected override void WhenActive() => StartSequence(Loop());

    IEnumerator<Wait> Loop()
    {
        while (true)
        {
            yield return PlayCycle();
            yield return LoopIntervalSeconds;
        }
    }

    /// <summary>Returns the last wiggle; all are equally long.</summary>
    Tween? PlayCycle()
    {
        var icons = Object.AllInChildren<HomeButton>(hidden: false);
        if (icons.Count == 0)
            return null;

        var count = (int)MathF.Ceiling(Chance.Range(MinSelectionPercentage, MaxSelectionPercentage) / 100 * icons.Count);
        icons.Shuffle();
        Tween? last = null;
        foreach (var icon in icons.Take(count))
            last = icon.Wiggle();

        return last;
    }
}
