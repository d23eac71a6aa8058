using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>Warns that giving up fails the running stage. It has no content yet.</summary>
[StandIn("adventure")]
public sealed class AncientAdventureWarning : WarningContent
{
    public override bool CanShow => AncientAdventureManager.Instance?.IsStageRunning() == true;
}
