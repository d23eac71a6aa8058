namespace Quenmarsh.Vellacor.Endless;

/// <summary>Films that let a stuck player play on.</summary>
public sealed class RVCapControllerForRevive : RVCapControllerBase
{
    public static RVCapControllerForRevive? Instance => The<RVCapControllerForRevive>();

    protected override string UsedCountKey => "RVCap_Revive_UsedCount";

    protected override int MaxCount => Caps.RVCapRevive;
}
