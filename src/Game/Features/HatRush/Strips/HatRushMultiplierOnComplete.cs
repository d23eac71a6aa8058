namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>Shows what a win does: the hat hops one step up from the step last paid, or from the first before a race.</summary>
public sealed class HatRushMultiplierOnComplete : HatRushMultiplierTrack
{
    protected override void WhenActive()
    {
        var paid = Race.IsHatRushSessionActive() ? Race.GetPrevMultiplierValue() : 0;
        Slide(paid, Math.Min(paid + 1, LastStep), hops: true);
    }
}
