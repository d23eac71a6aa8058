namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the state of the combo rush. It is in no scene yet.</summary>
[StandIn("combo rush")]
public sealed class MergeComboStateController : Component
{
    public static MergeComboStateController? Instance => The<MergeComboStateController>();

    public MergeComboStates State => MergeComboStates.DISABLED;
}

public enum MergeComboStates { DISABLED, ACTIVATED, STARTED, REWARDSREMAINING }
