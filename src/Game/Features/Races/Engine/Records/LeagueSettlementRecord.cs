namespace Races.RaceCommon.Scripts.Core;

/// <summary>The run whose win has moved the player to the next league, so that it does so once.</summary>
public sealed class LeagueSettlementRecord
{
    public string? raceId;
    public string? runId;

    /// <summary>The calendar cycle of the run.</summary>
    public string? cycleId;

    public bool isTournamentWon;
    public bool isApplied;
}
