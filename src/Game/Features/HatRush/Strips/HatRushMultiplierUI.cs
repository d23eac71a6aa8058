namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The reward panel's multiplier strip: the hat jumps from the step just paid to the next, and the selection follows.</summary>
public sealed class HatRushMultiplierUI : HatRushMultiplierTrack
{
    protected override bool IsCompact => true;

    /// <param name="animation">With <paramref name="loop"/> false the hat jumps; without it the change plays a sound instead.</param>
    /// <param name="loop">For a restart: no jump and no sound, and without <paramref name="animation"/> no wait either.</param>
    public void SetUserMultiplier(int previousIndex, int currentIndex, bool animation, bool loop) => Step(
        previousIndex, currentIndex, jumps: animation && !loop, isInstant: loop && !animation,
        () =>
        {
            if (!animation && !loop)
                AudioEnum.LiveOpsMainPageProgressionBarComplete.Raise();
        });
}
