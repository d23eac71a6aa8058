namespace Quenmarsh.Vellacor.Endless;

/// <summary>Warns that giving up loses the quest. It has no content yet, and doesn't show as no quest runs.</summary>
[StandIn("lava quest")]
public sealed class LavaQuestWarning : WarningContent
{
    public override bool CanShow => LavaQuestManagerMain.Instance?.IsLiveOpsActive() == true;
}
