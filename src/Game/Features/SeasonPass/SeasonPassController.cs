using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.SeasonPass;

/// <summary>The season pass. It is in no scene yet, so the golden pass is not sold.</summary>
[StandIn("season pass")]
public sealed class SeasonPassController : Component
{
    public static SeasonPassController? Instance => The<SeasonPassController>();

    public bool IsVipPurchased => false;

    public bool IsActivated { get; set; }

    /// <summary>True while the saved state of the pass is <c>Disable</c>.</summary>
    public bool IsDisabled => true;

    public bool IsSeasonPassActive => false;

    /// <summary>Ready while the season is started or its rewards remain to be claimed.</summary>
    public ProductAvailability GoldenPassAvailability => ProductAvailability.Unavailable;

    /// <summary>One more won level would reach the next step or the bonus bank.</summary>
    public bool WouldLevelCompleteAdvanceStep() => false;

    public void ActivateGoldenPass() { }
}
