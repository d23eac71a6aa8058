namespace Quenmarsh.Vellacor.Endless;

/// <summary>Offers the combo rush. It is in no scene yet.</summary>
[StandIn("combo rush")]
public sealed class MergeComboOfferController : Component
{
    public static MergeComboOfferController? Instance => The<MergeComboOfferController>();

    public void ForceOfferMergeComboStart() => DeveloperLog.Skipped("ComboRush force offer skipped. It has no popup yet.");
}
