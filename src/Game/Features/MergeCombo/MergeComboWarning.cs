namespace Quenmarsh.Vellacor.Endless;

/// <summary>Warns that giving up lowers the combo multiplier. It has no content yet.</summary>
[StandIn("combo rush")]
public sealed class MergeComboWarning : WarningContent
{
    public override bool CanShow => MergeComboController.Instance?.CanShowMergeComboAreYouSure() == true;
}
