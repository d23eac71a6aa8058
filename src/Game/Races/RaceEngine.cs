namespace Quenmarsh.Vellacor.Endless;

/// <summary>The state of one race. Nothing drives it yet.</summary>
[StandIn("races")]
public sealed class RaceEngine
{
    public RaceEngineState CurrentState { get; set; }

    public int CurrentStageIndex { get; set; }
}

public enum RaceEngineState { Idle, InOffer, Active, PendingClaim, Cooldown }
