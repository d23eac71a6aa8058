using Quenmarsh.RollingOffer;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the rolling offer to the level scene.</summary>
[StandIn("rolling offer")]
public static class RollingOfferInstaller
{
    public static void Install(Scene scene)
    {
        SessionStartOfferPool.Register(
            SessionStartOfferType.RollingOffer,
            static () => GlobalVariables.RemoteConfigRecord.RollingOfferSetup is { enabled: true }
                && RollingOfferManager.Instance?.CanQueueForSessionStart() == true,
            static () => RollingOfferManager.Instance?.TryQueueForSessionStart() == true);
        LiveopsSettingsPanel.Register<RollingOfferManager>(
            scene, ForcedOffer.RollingOffer, static offer => offer.ForceOfferRollingOfferFromDevelopmentSettings());
    }
}
