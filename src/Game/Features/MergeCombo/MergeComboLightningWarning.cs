namespace Quenmarsh.Vellacor.Endless;

/// <summary>Warns that giving up loses the level's combo points. It has no content yet.</summary>
[StandIn("combo rush")]
public sealed class MergeComboLightningWarning : WarningContent
{
    public override bool CanShow => MergeComboController.Instance?.CanShowMergeComboLightningsAreYouSure() == true;
}
