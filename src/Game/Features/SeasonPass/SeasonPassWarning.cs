using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>Tells the player that winning this level reaches the next step of the pass. It has no content yet.</summary>
[StandIn("season pass")]
public sealed class SeasonPassWarning : WarningContent
{
    public override bool CanShow => SeasonPassController.Instance?.WouldLevelCompleteAdvanceStep() == true;
}
