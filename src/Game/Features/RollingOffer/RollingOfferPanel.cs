using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.RollingOffer;

/// <summary>The chain's panel. It isn't built yet, so no scene has it and the offer can't be opened.</summary>
[StandIn("rolling offer")]
public sealed class RollingOfferPanel : QueuedPanel
{
    public static RollingOfferPanel? Instance => The<RollingOfferPanel>();

    public bool IsClaimSequenceRunning => false;

    public void ReportImpression() { }
}
