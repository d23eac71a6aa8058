using System.Globalization;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>
/// The player's league. The first won run of a calendar cycle moves the player up; a cycle with runs but without a win moves them down
/// when the next one begins. A run counts for the cycle in which it began, however late its reward is claimed.
/// </summary>
partial class RaceManagerBase
{
    /// <summary>The player's league, from 0 on.</summary>
    public int ActiveLeagueIndex => Math.Clamp(Repository.GetLeagueIndex(DefaultStartLeagueIndex), 0, HighestLeagueIndex);

    /// <summary>Null without a current cycle.</summary>
    string? CalendarCycleId =>
        LiveOpsCalendarBasicRegistry.TryGetActiveCycleBounds(CalendarKey, out var start, out _)
            ? start.Ticks.ToString(CultureInfo.InvariantCulture)
            : null;

    /// <summary>The calendar's cycle, else the last one.</summary>
    public string CurrentCycleId => CalendarCycleId ?? Repository.CurrentCycleId;

    int DefaultStartLeagueIndex => Math.Max(0, (GetRemoteConfigSetup() ?? DefaultSetup).defaultStartLeagueIndex);

    /// <summary>A setup with a single league has none to move to, but the player's league is still counted.</summary>
    int HighestLeagueIndex =>
        GetRemoteConfigSetup() is { leagues: { Count: > 0 } served } ? served.Count - 1
        : DefaultSetup.leagues.Count > 1 ? DefaultSetup.leagues.Count - 1
        : int.MaxValue;

    /// <summary>For developer tools. Takes effect with the next run.</summary>
    public void SetLeagueIndex(int leagueIndex)
    {
        Repository.SetLeagueIndex(leagueIndex);
        Repository.Save();
    }

    /// <summary>The league to read from a setup: a run's own setup holds only its league.</summary>
    public int GetLeagueIndexForSetup(BaseRaceSetup setup) => Math.Clamp(ActiveLeagueIndex, 0, Math.Max(0, setup.leagues.Count - 1));

    /// <summary>Settles the last cycle once the calendar has begun another one.</summary>
    public void CheckCalendarCycleTransition()
    {
        var last = Repository.CurrentCycleId;
        if (CalendarCycleId is not { } current || current == last)
            return;

        // A cycle that begins later was left because the clock was ahead. It isn't over.
        if (long.TryParse(last, CultureInfo.InvariantCulture, out var lastStart) && lastStart < long.Parse(current, CultureInfo.InvariantCulture))
            SettleCycle(last, current);

        // The clock may be back in a cycle that has moved the player up before.
        Repository.CurrentCycleId = current;
        (Repository.HasPromotedInCycle, Repository.HasParticipatedInCycle) = (ReadSettlement()?.cycleId == current, false);
        Repository.Save();
    }

    /// <summary>Moves the player up for a won run, once per run and cycle.</summary>
    public void ApplyTournamentLeagueResult(string runId, string? cycleId, bool isTournamentWon)
    {
        if (!isTournamentWon)
            return;

        if (string.IsNullOrEmpty(runId) || string.IsNullOrEmpty(cycleId))
        {
            Report($"League settlement skipped because run '{runId}' has no recorded id or cycle.", Color.Yellow);
            return;
        }

        CheckCalendarCycleTransition();
        if (ReadSettlement() is { isApplied: true } settled && settled.runId == runId)
        {
            Report($"League settlement already applied for run {runId}.", Color.Yellow);
            return;
        }

        if (CurrentCycleId != cycleId)
        {
            SaveSettlement(runId, cycleId);
            Repository.Save();
            Report(
                $"Finalized win {runId} belongs to closed cycle {cycleId}; its reward is preserved, but it will not promote in cycle"
                + $" {CurrentCycleId}.",
                Color.Yellow);
            return;
        }

        if (Repository.HasPromotedInCycle)
            Report($"Finalized winning run {runId} did not promote again; the player already advanced in cycle {cycleId}.", Color.Yellow);
        else
            Promote($"Finalized winning run {runId} promoted the player to League Index:");

        SaveSettlement(runId, cycleId);
        Repository.Save();
    }

    /// <summary>The cycle in which a run began.</summary>
    public string GetRunCycleId(string? runId) =>
        Engine?.SaveData is { runCycleId: { Length: > 0 } cycle } run && run.runCycleRunId == runId ? cycle
        : Repository.CurrentCycleId is { Length: > 0 } stored ? stored
        : CurrentCycleId;

    void BindRunToCycle()
    {
        if (Engine?.SaveData is not { } run || run.runId == "" || run.runCycleRunId == run.runId)
            return;

        (run.runCycleRunId, run.runCycleId) = (run.runId, CurrentCycleId);
        Engine.SaveState();
    }

    void SettleCycle(string last, string current)
    {
        var change = $"Calendar cycle transition for {CalendarKey} ({last} -> {current}).";
        if (FindPendingWinningRun(last) is { } runId)
        {
            if (!Repository.HasPromotedInCycle)
                Promote($"{change} A pending win moved the player to League Index:");

            SaveSettlement(runId, last);
        }
        else if (Repository is { HasParticipatedInCycle: true, HasPromotedInCycle: false })
        {
            var league = ActiveLeagueIndex;
            Repository.SetLeagueIndex(league - 1);
            Report(
                $"{change} Player participated without winning a race. Demoted from League Index {league} to {ActiveLeagueIndex}.",
                Color.Yellow);
        }
    }

    void Promote(string message)
    {
        Repository.SetLeagueIndex(Math.Min(ActiveLeagueIndex + 1, HighestLeagueIndex));
        Repository.HasPromotedInCycle = true;
        Report($"{message} {ActiveLeagueIndex}.", Color.Green);
    }

    /// <summary>A run of the cycle that was won, but whose claim or end hasn't settled the league yet.</summary>
    string? FindPendingWinningRun(string cycleId) =>
        Economy.FindPendingWin(cycleId)
        ?? (Engine is { HasCompletedStageAdvancement: true, SaveData: { } run } && run.currentStageIndex >= Engine.TotalStages - 1
            && GetRunCycleId(run.runId) == cycleId
                ? run.runId
                : null);

    LeagueSettlementRecord? ReadSettlement() =>
        Repository.Read<LeagueSettlementRecord>(RaceRepository.SettlementKey, record => record.raceId == RaceId);

    /// <summary>Reaches the disk together with the league.</summary>
    void SaveSettlement(string runId, string cycleId) => Repository.Write(
        RaceRepository.SettlementKey,
        new LeagueSettlementRecord { raceId = RaceId, runId = runId, cycleId = cycleId, isTournamentWon = true, isApplied = true });
}
