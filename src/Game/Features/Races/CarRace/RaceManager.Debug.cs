/*
 * Reports the race's state as text, and forces a finish or an offer by changing the stored state
 * and then handing over to the regular finish and offer code.
 */
using Quenmarsh.Vellacor.Endless;

namespace Races.LegacyRace.Runtime;

/// <summary>Moves a race along, for the developer panel and the gallery.</summary>
partial class RaceManager
{
    public string Describe()
    {
        // Computing the standings moves the rivals and stores the player's rank, so it has to come
        // before LastOrder is read below.
        var standings = string.Join(", ", GetPlayersData().OrderBy(static racer => racer.Order).Select(static racer => $"{racer.Name} {racer.CurrentTarget:0.0}"));
        return $"{(RaceActive ? "Running" : RewardCanBeClaimable ? "Reward waits" : IsInCooldown() ? "Pause" : "Ready")}, race {RacePlayCount},"
            + $" levels {StartVudo:0} to {TargetVudo}, rank {LastOrder}\nEnds {EndDate:g}, next race {NextRaceDate:g}\n"
            + $"{DailyOfferedCount} of {MaxDailyOffers} offers today, {RejectRaceCount} declined\n{standings}";
    }

    /// <summary>Puts the rivals around the player and ends the race.</summary>
    public void DebugFinish(int rank)
    {
        if (!RaceActive)
            return;

        var player = RaceStaticCalculations.GetLevelTarget();
        var ahead = rank - 1;
        for (var racer = 0; racer <= RaceCurrentData.PlayerRacer * 2; racer++)
        {
            // The count has already dropped when it is added: for rank 3 the rivals get player +
            // 2.5, + 1.5, - 3 and - 4, the last two no lower than the start level.
            if (racer != RaceCurrentData.PlayerRacer)
                SetPlayersLastTarget(racer, ahead-- > 0 ? player + 1.5f + ahead : MathF.Max(TargetVudoFirst, player - 2 + ahead), isForce: true);
        }

        FinishRace();
    }

    public void DebugOffer()
    {
        // Clears the pause, the daily count and the half-hour gap, any of which would make
        // CanOffer refuse the turn.
        FinishCooldown();
        (IsOfferByClicking, RaceOfferContinue) = (false, true);
        offerTurn.Request();
    }
}
