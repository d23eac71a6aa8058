/*
 * Turns a status check into an offer: it enters InOffer first, then has the context offer the
 * race. Ticks do nothing here, and commands are refused.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceEngineModule.Scripts.Core.States;

/// <summary>Between runs: any check offers the race.</summary>
sealed class IdleState : RaceStateBase
{
    public override void CheckStatus(RaceContext race)
    {
        race.TransitionTo(RaceEngineState.InOffer);
        CustomLogger.Log($"[RaceEngine] New race available: {race.Config.displayName}", CustomLogger.Color.Green);
        race.OfferRace();
    }
}
