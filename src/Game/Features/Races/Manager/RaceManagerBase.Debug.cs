/*
 * Lets a developer push a race into a wanted state: other stages, a score, a rank, a later time,
 * another league or an empty save. The stage override is held in memory and goes before the live,
 * served and built-in setups in GetActiveSetup; while it is set, CanStart also admits a new run
 * that isn't on offer. Several tools write straight to the run's data or the repository, then tick
 * the engine or rebuild it so that the change takes hold.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>The developer's tools.</summary>
partial class RaceManagerBase
{
    const int FastForwardMinutes = 5;
    const float LeadStep = 0.1f;

    BaseRaceSetup? debugSetup;

    public bool HasDebugOverrides => debugSetup is not null;

    /// <summary>Replaces the stages of the next run, until null takes them away or the game ends. A race can then start at any time.</summary>
    public void SetDebugOverrides(List<RaceStageSetup>? stages)
    {
        if (stages is null)
        {
            debugSetup = null;
        }
        else
        {
            // A clone, because the raw setup may be the shared built-in one. Raw also leaves out
            // an earlier override, so overrides don't pile up.
            debugSetup = BuiltInSetups.Clone(GetActiveSetupRaw());
            // With a single league, GetLeagueIndexForSetup clamps to 0, so these stages apply in
            // whichever league the player is.
            debugSetup.leagues = [new(stages)];
        }

        TryUpdateConfiguration();
    }

    public void DebugAddPlayerScore(float amount)
    {
        if (Engine is not { CurrentState: RaceEngineState.Active })
        {
            Report("Cannot add score. Race is not in Active state.", Color.Red);
            return;
        }

        Engine.AddPlayerScore(amount);
        OnBotSimulationTicked?.Invoke();
        Report($"Debug added {amount} score to Player.", Color.Green);
    }

    /// <summary>Ends the stage at once with the player at this rank, from 1 on.</summary>
    public void DebugForceFinishAtRank(int targetRank)
    {
        if (Engine is not { CurrentState: RaceEngineState.Active, SaveData: { Player: { } player } run })
        {
            Report("Cannot force finish. Race is not in Active state.", Color.Red);
            return;
        }

        var (target, rank, place) = (Engine.CurrentStageTarget, Math.Clamp(targetRank, 1, run.participants.Count), 0);
        // The first rank - 1 bots finish ahead, one LeadStep apart, and the others drop to 0. With
        // target 100 and rank 3, two bots get 100 and 99.9.
        foreach (var bot in run.participants.FindAll(static racer => !racer.isPlayer))
            bot.score = place < rank - 1 ? target - LeadStep * place++ : 0;

        // Half a step below the last bot ahead avoids a tie: 99.75 in that example.
        player.score = rank == 1 ? target : target - LeadStep * (rank - 1) - LeadStep / 2;
        // The scores were written directly, so adding nothing makes the engine look at them.
        Engine.AddPlayerScore(0);
        OnBotSimulationTicked?.Invoke();
        Report($"Force finished race. Player rank is set to: {rank}", Color.Cyan);
    }

    /// <summary>Moves the running stage or cooldown five minutes on.</summary>
    public void DebugFastForward5Minutes()
    {
        if (Engine?.SaveData is not { state: RaceEngineState.Active or RaceEngineState.Cooldown } run)
        {
            Report($"Cannot fast-forward. Race is in state: {Engine?.CurrentState}", Color.Red);
            return;
        }

        var (step, wasCooldown) = (TimeSpan.FromMinutes(FastForwardMinutes).Ticks, run.state == RaceEngineState.Cooldown);
        if (wasCooldown)
        {
            run.cooldownEndUtcTicks = Math.Max(1, run.cooldownEndUtcTicks - step);
        }
        else
        {
            // A calendar-driven run keeps its end, since SyncCalendarTournamentEndTime would push
            // it back to the cycle's end anyway.
            if (!IsCalendarDurationDriven)
                run.endTimeUtcTicks -= step;

            run.stageRecords.Find(record => record.stageIndex == run.currentStageIndex)!.startTimeUtcTicks -= step;
        }

        Engine.Tick();
        ForceSimulatorTick();
        Engine.CheckEventStatus();
        Report(
            wasCooldown ? "Fast-forwarded cooldown by 5 minutes." : "Fast-forwarded active race & stage timer by 5 minutes, updated scores and UI.",
            Color.Yellow);
    }

    /// <summary>Deletes the run, the league and the counters, and starts afresh.</summary>
    public void DebugDeleteSave()
    {
        if (Engine is null)
            return;

        Engine.Reset();
        Repository.ClearAll();
        BotSimulator.InvalidateOpponentDataCache();
        // InitializeEngine returns at once while an engine exists.
        Engine = null;
        InitializeEngine();
        InitializeRaceButton();
        Report("Save deleted and engine completely reset in real-time.", Color.Green);
    }

    public void DebugResetCooldown()
    {
        Engine?.ResetCooldown();
        InitializeRaceButton();
        Report("Tournament cooldown successfully reset via debug.", Color.Green);
    }

    /// <summary>Lets the race offer itself again today.</summary>
    public void DebugResetRejectCount()
    {
        // Goes past the RejectRaceCount property, whose setter would stamp today's date. A
        // half-hour wait that is still running stays.
        Repository.RejectRaceCount = 0;
        Repository.SetString(LastRejectDateKey, "");
        Repository.Save();
        Report("RejectRaceCount reset to 0.", Color.Green);
    }

    public void DebugResetOfferCooldown()
    {
        OfferCooldownEndTime = default;
        Report("Reject offer cooldown cleared.", Color.Green);
    }

    /// <param name="step">1 or -1. There is nothing below the first league.</param>
    public void DebugChangeLeague(int step)
    {
        if (ActiveLeagueIndex + step < 0)
            return;

        // The index is stored unclamped but clamped when read, so a step above the highest league
        // reports the highest.
        SetLeagueIndex(ActiveLeagueIndex + step);
        TryUpdateConfiguration();
        Report($"Forced League {(step > 0 ? "UP" : "DOWN")} to: {ActiveLeagueIndex}", Color.Green);
    }
}
