namespace Quenmarsh.Vellacor.Endless;

/// <summary>The state of one race. Nothing drives it yet.</summary>
[StandIn("races")]
public sealed class RaceEngine
{
    public RaceEngineState CurrentState { get; set; }

    public int CurrentStageIndex { get; set; }

    /// <summary>Null until the race's state is loaded.</summary>
    public RaceSaveData? SaveData { get; set; }

    /// <summary>Null outside a race.</summary>
    public ParticipantData? GetPlayer() => null;

    /// <summary>Lets the current state check whether it has ended, and saves.</summary>
    public void CheckEventStatus() { }

    public sealed class RaceSaveData
    {
        public long cooldownEndUtcTicks;
    }

    public sealed class ParticipantData
    {
        public float score;
    }
}

public enum RaceEngineState { Idle, InOffer, Active, PendingClaim, Cooldown }
