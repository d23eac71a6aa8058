using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the gold rush to the level scene.</summary>
[StandIn("gold rush")]
public static class GoldRushInstaller
{
    public static void Install(Scene scene)
    {
        scene.AddWarningPage<DrillOfferSubSectionUIController>(NMMSections.DrillOffer);
    }
}
