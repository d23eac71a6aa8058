namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush's page of the no-more-moves panel. It has no content yet.</summary>
[StandIn("gold rush")]
public sealed class DrillOfferSubSectionUIController : WarningContent
{
    public override bool CanShow => DrillOfferController.Instance is { CanShowInNmm: true };
}
