namespace Quenmarsh.Vellacor.Endless;

/// <summary>The daily cap of ads that revive a failed level.</summary>
public sealed class RVCapControllerForRevive : RVCapControllerBase
{
    public static RVCapControllerForRevive? Instance => The<RVCapControllerForRevive>();

    protected override string UsedCountKey => "RVCap_Revive_UsedCount";

    protected override int MaxCount => Caps.RVCapRevive;
}
