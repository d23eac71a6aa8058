/*
 * Turns new coins into flights to the goal rows and counts them through OnVudoFlightArrived. Board
 * coins come in through NotifyVudoProduced and wait in LaunchWhenSettled until they lie still;
 * coins from the screen centre are announced by NotifyDirectDeliveryPending and handed over by
 * TryDeliverFromScreenPoint. PendingFlightCount rises for each expected coin and has to fall again
 * through OnVudoFlightArrived, even if no flight starts, because OnBoardChanged doesn't count
 * upwards while it is above zero.
 */
using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sends a copy of each goal coin from the board to its row, which counts it on landing.</summary>
partial class TargetUIControllerObjective
{
    const float FlightStaggerSeconds = 0.08f;
    const float MinSettleSeconds = 0.15f;
    const float MaxSettleSeconds = 1.5f;
    const int SettledFrames = 2;
    const float SettledDistanceSquared = 0.0001f;
    const float DirectDeliveryTimeoutSeconds = 4;

    bool IsCounting => isBoardReady && IsTargetUIVisible();

    public static void NotifyVudoProduced(VudoBase? coin, VudoSpawnReason reason)
    {
        if (coin is null || reason is VudoSpawnReason.ByCreatingLevel or VudoSpawnReason.ByShuffle || ActiveInstance is not { IsCounting: true } view)
            return;

        // The index of the new coin is the number of the coins that merged.
        if (reason == VudoSpawnReason.AfterMerge)
            view.FulfillMergedGoal(coin.vudoIndex);

        // A goal number is vudoIndex + 1: a merged coin with index 6 fulfils the goal for 6 above
        // and flies to the goal for 7 here.
        view.TryStartVudoFlight(coin, coin.vudoIndex + 1);
    }

    /// <summary>Announces a coin that will be handed over from the screen centre.</summary>
    public static void NotifyDirectDeliveryPending(int vudoNumber)
    {
        if (ActiveInstance is not { } view || view.GetGoal(vudoNumber) is not { IsAwaitingDirectDelivery: false } goal)
            return;

        // While this is set, TryStartVudoFlight sends no coin to this goal, so the announced coin
        // isn't counted twice.
        goal.IsAwaitingDirectDelivery = true;
        goal.PendingFlightCount++;
        view.StartSequence(view.TimeOutDelivery(goal));
    }

    /// <summary>True if the view took the coin; the caller then removes its own.</summary>
    public static bool TryDeliverFromScreenPoint(int vudoNumber, Vector2 screenPosition)
    {
        if (ActiveInstance is not { IsCounting: true } view || view.GetGoal(vudoNumber) is not { } goal || view.GetRowOfGoal(goal) is not { } row)
            return false;

        var wasAnnounced = goal.IsAwaitingDirectDelivery;
        goal.IsAwaitingDirectDelivery = false;
        // Without a flight, an announced coin is still counted, since its pending count was raised
        // before, but the caller gets false either way.
        if (PullFlight() is not { } flight)
        {
            if (wasAnnounced)
                view.OnVudoFlightArrived(goal);

            return false;
        }

        if (!wasAnnounced)
            goal.PendingFlightCount++;

        flight.PlayFromHandoff(vudoNumber, screenPosition, row.GetVudoImageTransform(), () => view.OnVudoFlightArrived(goal));
        return true;
    }

    static TargetVudoFlight? PullFlight()
    {
        if (IndicatorCanvas.Instance is not { } canvas || PoolingManager.Instance?.Pull(PoolingItemTypes.UI_TARGET_FLIGHT_VUDO, 1) is not [var pulled])
            return null;

        pulled.SetParent(canvas.Object);
        pulled.SetAsLastSibling();
        return pulled.Get<TargetVudoFlight>();
    }

    static bool IsOnBoard(VudoBase coin, ObjectiveGoal goal) => coin.Exists() && coin.MemberOfSlotPlacePoint is not null && coin.vudoIndex + 1 == goal.VudoNumber;

    void TryStartVudoFlight(VudoBase coin, int vudoNumber)
    {
        // The delay grows by 0.08 s for each coin under way: 0 for the first, 0.08 for the second,
        // 0.16 for the third.
        if (GetGoal(vudoNumber) is { IsAwaitingDirectDelivery: false } goal && goal.CommittedCount < goal.RequiredCount)
            StartSequence(LaunchWhenSettled(coin, goal, FlightStaggerSeconds * goal.PendingFlightCount++));
    }

    IEnumerator<Wait> LaunchWhenSettled(VudoBase coin, ObjectiveGoal goal, float delay)
    {
        yield return MinSettleSeconds;
        var last = coin.Object.Transform.Position;
        var stillFrames = 0;
        // Waits for two successive frames in which the coin is in place and has moved less than
        // 0.01 units, for about 1.5 s at most, and stops early if it leaves the board or changes
        // its value.
        for (var left = MaxSettleSeconds; left > 0 && stillFrames < SettledFrames && IsOnBoard(coin, goal); left -= Time.Delta)
        {
            yield return Wait.NextFrame;

            // A dealt coin waits below the DEAL button for its turn, which doesn't count as settled.
            var position = coin.Object.Transform.Position;
            stillFrames = coin.IsOnPlace && Vector3.DistanceSquared(position, last) < SettledDistanceSquared ? stillFrames + 1 : 0;
            last = position;
        }

        var source = IsOnBoard(coin, goal) ? coin : BoardVudoCounter.GetAnyBoardVudo(goal.VudoNumber);
        // PullFlight comes last so that no pooled coin is taken unless it will fly. If the watched
        // coin is gone, another of the same value serves as the starting point.
        if (source is not null && !goal.IsRetired && GetRowOfGoal(goal) is { } row && IsTargetUIVisible() && PullFlight() is { } flight)
            flight.Play(goal.VudoNumber, source.OnScreen(), row.GetVudoImageTransform(), delay, () => OnVudoFlightArrived(goal));
        else
            OnVudoFlightArrived(goal);
    }

    IEnumerator<Wait> TimeOutDelivery(ObjectiveGoal goal)
    {
        yield return DirectDeliveryTimeoutSeconds;
        if (!goal.IsAwaitingDirectDelivery)
            yield break;

        goal.IsAwaitingDirectDelivery = false;
        OnVudoFlightArrived(goal);
    }
}
