namespace Quenmarsh.LiveOps;

/// <summary>The saved state of one scheduled live op. Ticks of 0 mean unset.</summary>
public sealed class LiveOpRuntimeState
{
    public string id = "";
    public LiveOpState state;
    public long startUtcTicks;
    public long endUtcTicks;
    public bool rewardClaimed;

    public DateTime StartUtc => new(startUtcTicks, DateTimeKind.Utc);

    public DateTime EndUtc => new(endUtcTicks, DateTimeKind.Utc);

    internal void Set(LiveOpState next, DateTime start, DateTime end) => (state, startUtcTicks, endUtcTicks) = (next, start.Ticks, end.Ticks);
}

public enum LiveOpState { Locked, Upcoming, Active, Cooldown, Finished }
