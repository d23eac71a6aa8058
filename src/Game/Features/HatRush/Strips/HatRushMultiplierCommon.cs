namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The multiplier strip above the standings.</summary>
public sealed class HatRushMultiplierCommon : HatRushMultiplierTrack
{
    /// <summary>Runs from the first step to the given one.</summary>
    public void Animate(int index) => Slide(0, index, hops: false);
}
