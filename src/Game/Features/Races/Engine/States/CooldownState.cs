/*
 * Waits until the engine reports no remaining cooldown, then moves the run on. Tick polls
 * silently, while CheckStatus also logs the time left and raises Cooldown to Cooldown, so that
 * listeners hear from a state that hasn't changed. Both end in Complete, which either resets the
 * run to the stage stored for repeating or goes to Idle and requests a check, which then makes the
 * offer.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceEngineModule.Scripts.Core.States;

/// <summary>The rest after a won or rejected run, or before a repeated stage.</summary>
sealed class CooldownState : RaceStateBase
{
    public override void Tick(RaceContext race)
    {
        if (race.Engine.GetRemainingCooldown() == TimeSpan.Zero)
            Complete(race);
    }

    public override void CheckStatus(RaceContext race)
    {
        var remaining = race.Engine.GetRemainingCooldown();
        if (remaining == TimeSpan.Zero)
        {
            Complete(race);
            return;
        }

        CustomLogger.Log($"[RaceEngine] Still in cooldown. Remaining: {remaining}", Color.Yellow);
        race.Engine.RaiseStateChanged(RaceEngineState.Cooldown, RaceEngineState.Cooldown);
    }

    static void Complete(RaceContext race)
    {
        CustomLogger.Log("[RaceEngine] Cooldown completed.", Color.Green);
        var save = race.Save;
        save.cooldownEndUtcTicks = 0;
        if (save.postCooldownBehavior == LoopBehavior.LoopLastStage)
        {
            // The configuration may not hold the stored stage. In that case the loop values and
            // the stage index are cleared, and the run goes through Idle instead.
            if (race.Config.StageAt(save.postCooldownStageIndex) is not null)
            {
                race.ResetForNewLoop(save.postCooldownStageIndex);
                race.Engine.RaiseCooldownComplete();
                race.SaveState();
                return;
            }

            (save.postCooldownBehavior, save.postCooldownStageIndex, save.currentStageIndex) = (LoopBehavior.None, 0, 0);
        }

        race.TransitionTo(RaceEngineState.Idle);
        race.Engine.RaiseCooldownComplete();
        race.SaveState();
        race.Engine.RequestCheckStatus();
    }
}
