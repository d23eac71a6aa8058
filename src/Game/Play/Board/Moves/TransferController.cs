namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Moves coins from slot to slot. They belong to their new places at once and fly there afterwards, so several moves can overlap.
/// </summary>
public sealed partial class TransferController : Component
{
    /// <summary>Base duration of one coin's flight; distance adds to it.</summary>
    const float MinFlightSeconds = 0.24f;

    const float FlightSecondsPerPixel = 0.0001f;

    /// <summary>Farther moves than this, in units of the board, take longer.</summary>
    const float NearDistance = 2;

    const float CoinStaggerSeconds = 0.035f;
    const float Frame = 1 / 60f;

    /// <summary>The longest start delay of a coin, in seconds.</summary>
    const float MaxDelaySeconds = 0.5f;

    const Ease VudoTransitionEaseType = Ease.InOutSine;

    readonly List<TransferState> moves = [];

    public static TransferController? Instance => The<TransferController>();

    /// <summary>True while any transfer is running; several may overlap.</summary>
    public bool IsTransferring => moves.Exists(static move => move.IsValid);

    public int RunningMoveCount => moves.Count == 0 ? 0 : moves.Count(static move => move.IsValid);

    /// <summary>True while coins fly out of or into the slot.</summary>
    public bool IsMoving(SlotBase? slot) => moves.Exists(move => move.Source == slot || move.Target == slot);

    static GameSettingsData Settings => GlobalVariables.GameData.GameSettingsData;

    /// <summary>Validates and starts a tapped move, or plays the refusal feedback.</summary>
    public bool CheckAndStartTransfer(SlotBase source, SlotBase target)
    {
        if (!IsAllowed(source, target))
        {
            TransferFailed(target);
            return false;
        }

        (GameStateManager.IsInChallenge ? EventTypes.SNAP_SHOT : EventTypes.SNAPSHOT_INGAME).Raise();
        var isFreeMove = IsFreeMove(source);
        if (!(isFreeMove ? FreeMoveBoosterController.StartTransfer(source, target) : StartTransfer(source, target)))
            return false;

        (source as IMerge)?.StopMergeableParticle();
        VibrationController.SelectionHaptic();
        ShutterStateToggle.ToggleAfterValidMove(source, target);
        GlobalVariables.GameData.Player.VudoMoved++;
        GlobalVariables.GameData.Player.VudoMovedEveryMerge++;
        if (isFreeMove && GameStateManager.IsInChallenge)
            FreeMoveControllerChallenge.Instance?.EndFreeMove();
        else if (isFreeMove)
            FreeMoveBoosterController.Instance?.EndFreeMove();

        return true;
    }

    /// <summary>Sends as many coins of the source's top bundle as the target has room for.</summary>
    public bool StartTransfer(SlotBase source, SlotBase target) =>
        source is IVudoTransfer from && target is IPointsInSlot to && from.GetLastOrderVudoBundle() is { Count: > 0 } bundle
        && Transfer(bundle, to.GetEmptySlotPlacePoints(bundle.Count, reverse: false), source, target);

    /// <summary>Sends the front coins of a bundle to places of the target, of which there may be fewer.</summary>
    public bool Transfer(IReadOnlyList<VudoBase> bundle, IReadOnlyList<SlotPlacePoint> places, SlotBase source, SlotBase target)
    {
        if (bundle.Count == 0 || places.Count == 0 || places.Count > bundle.Count)
            return false;

        var flipType = Settings.VudoMovementType == VudoMovementType.Spiral ? GetFlipType(source, target) : FlipType.None;
        return CoinsTransfering(MovementTypeOf(source, target), bundle, places, AdditionalDuration(bundle[0], places[0]), flipType, source, target)
            is not null;
    }

    /// <summary>Starts the flight and returns a sequence that ends when it has landed.</summary>
    /// <param name="additionalDuration">Seconds on top of the usual time.</param>
    public Sequence? CoinsTransfering(
        VudoMovementType movementType, IReadOnlyList<VudoBase> bundle, IReadOnlyList<SlotPlacePoint> places,
        float additionalDuration, FlipType flipType, SlotBase source, SlotBase target)
    {
        var move = new TransferState(source, target, bundle, places);
        if (!move.IsValid)
            return null;

        moves.Add(move);
        var isTargetEmpty = target is IPointsInSlot points && points.IsEmptyAllSlots();
        EventTypes.TRANSFER_START.Raise(move.Parameters);
        foreach (var (order, (coin, _)) in move.Pairs.Index())
            (coin.isMoving, coin.DrawOrder) = (true, BoardOrder.FlyingCoins + move.Pairs.Count - order);

        (target as IVudoOffer)?.DeleteVirtualVudoOfferReward();
        target.SetIsClickable(false);
        var duration = Launch(move, movementType, Settings.VudoTransitionDuration + additionalDuration, flipType);
        (target as VudoSlot)?.RenewTopAttachment();

        // Saved now, so that quitting mid-flight neither loses nor duplicates coins.
        CopySlotsToLevelRecord(move);
        AudioEnum.VudoTransfer.Raise(new VudoTransferAudioEventData(source.SlotIndex, target.SlotIndex, additionalDuration, isTargetEmpty));

        (source as VudoSlot)?.CheckHiddenCoins();
        move.Landing = StartSequence(WaitForLanding(move, duration));
        return move.Landing;
    }

    /// <summary>Ends all flights between slots at once.</summary>
    public void FinishTransfers()
    {
        foreach (var target in moves.ConvertAll(static move => move.Target))
            FinishTransfersTo(target);
    }

    /// <summary>Immediately completes the flights to a slot, including their follow-up steps.</summary>
    public void FinishTransfersTo(SlotBase target)
    {
        foreach (var coin in (target as IPointsInSlot)?.GetAllAttachedCoins() ?? [])
        {
            if (coin.VudoMovement.IsSpawnMovementActive)
                coin.ArriveNow();
            else
                coin.EndPop();
        }

        // A landing's listeners may save, which ends other flights too. A move that is only being started is left alone.
        while (moves.Find(move => move.Target == target && move.Landing is not null) is { } move)
        {
            move.Landing!.Stop();
            foreach (var flight in move.Flights)
                flight.Stop();

            foreach (var (coin, place) in move.Pairs)
            {
                if (LiesOn(coin, place))
                    coin.ArriveNow();
            }

            Settle(move);
        }
    }

    /// <summary>A dealt coin flies into its place.</summary>
    /// <param name="delay">Seconds until it starts.</param>
    public void MoveSpawnedVudo(SlotSystem slotSystem, VudoBase coin, float delay) =>
        coin.VudoMovement.ParabolicMovement(VudoTransitionEaseType, GetFlipType(slotSystem), delay);

    /// <summary>Coins turn over in the direction in which they fly.</summary>
    public FlipType GetFlipType(SlotBase source, SlotBase target) => FlipTypeOf(target.x - source.x);

    public FlipType GetFlipType(SlotSystem target) => FlipTypeOf(target.CurrentActiveSlot?.x ?? 0);

    static FlipType FlipTypeOf(int columns) => columns switch
    {
        < 0 => FlipType.Right,
        > 0 => FlipType.Left,
        _ => Chance.Range(0, 2) == 0 ? FlipType.Right : FlipType.Left,
    };

    /// <summary>From row to row, the coins that would cover the others' way start last.</summary>
    static VudoMovementType MovementTypeOf(SlotBase source, SlotBase target)
    {
        if (Settings.VudoMovementType == VudoMovementType.Spiral || target.y == source.y)
            return Settings.VudoMovementType;

        return target.y < source.y ? VudoMovementType.StartFromFront : VudoMovementType.StartFromBack;
    }

    static float AdditionalDuration(VudoBase coin, SlotPlacePoint place)
    {
        var distance = Vector3.Distance(coin.Object.Transform.Position, place.Object.Transform.Position);
        return Math.Max(0, distance - NearDistance) / 10;
    }

    static bool LiesOn(VudoBase coin, SlotPlacePoint place) =>
        coin.Exists() && coin.Object.IsActive && coin.MemberOfSlotPlacePoint == place && place.attachedVudo == coin;

    /// <param name="duration">How long the move takes for one coin.</param>
    /// <returns>How long it takes for all of them.</returns>
    float Launch(TransferState move, VudoMovementType movementType, float duration, FlipType flipType)
    {
        var isTogether = InGameElementBehaviorLookup.TryGet(move.Bundle[0].vudoUsageType, out var behavior)
            && behavior.Movement.MovesWithoutTransitionDelay;
        if (isTogether)
            (movementType, flipType) = (VudoMovementType.StartFromBack, FlipType.None);

        // All coins of a bundle fly the same distance.
        var (front, frontPlace) = move.Pairs[0];
        var flight = Math.Min(duration, MinFlightSeconds + Vector2.Distance(front.OnScreen(), frontPlace.OnScreen()) * FlightSecondsPerPixel);
        var gap = 0f;
        if (!isTogether)
        {
            var usualGap = GlobalVariables.VudoTransitionDelay * Frame;
            duration += Math.Min(MaxDelaySeconds, move.Pairs.Count * usualGap);
            gap = Math.Min(Math.Max(usualGap, CoinStaggerSeconds), (duration - flight) / move.Pairs.Count);
        }

        var pairs = movementType == VudoMovementType.StartFromFront ? move.Pairs.Reverse() : move.Pairs;
        foreach (var (order, (coin, place)) in pairs.Index())
            move.Flights.Add(StartSequence(PlaceVudoToTarget(move, coin, place, flight, flipType, order * gap)));

        return duration;
    }

    /// <param name="delay">Seconds until it starts.</param>
    IEnumerator<Wait> PlaceVudoToTarget(TransferState move, VudoBase coin, SlotPlacePoint place, float flight, FlipType flipType, float delay)
    {
        if (flipType != FlipType.None)
            coin.ResetRotation();

        coin.AttachTo(place);
        coin.ResetLocalScale();
        if (delay > 0)
            yield return delay;

        if (!move.IsValid || !LiesOn(coin, place))
            yield break;

        coin.VudoMovement.FlipRotate(coin.Object.Transform.Angles, flipType, flight);
        coin.VudoMovement.ParabolicMovement(place, VudoTransitionEaseType, flight);
    }

    IEnumerator<Wait> WaitForLanding(TransferState move, float duration)
    {
        yield return duration;
        Settle(move);
    }

    /// <summary>Runs the follow-up steps of a landed move.</summary>
    void Settle(TransferState move)
    {
        moves.Remove(move);
        foreach (var (coin, _) in move.Pairs)
            (coin.isMoving, coin.DrawOrder) = (false, 0);

        if (!moves.Exists(other => other.Target == move.Target))
            move.Target.SetIsClickable(true);

        if (!move.IsValid)
            return;

        if (move.Target is VudoSlot target)
            RainbowTransferController.CheckRainbowCoins(move.Pairs.Select(static pair => pair.Coin), target);

        if (move.Target.Object.GetInParents<SlotController>()?.RemoveClearedGlass() is { IsRunning: true } reveal)
            StartSequence(CompleteAfter(reveal, move));
        else
            Complete(move);
    }

    static IEnumerator<Wait> CompleteAfter(Sequence glassReveal, TransferState move)
    {
        yield return glassReveal;
        if (move.IsValid)
            Complete(move);
    }

    static void Complete(TransferState move)
    {
        if (GameStateManager.Instance!.CheckGameState(GameStates.PLAYING))
            EventTypes.CHECK_AND_OFFERCOIN.Raise(new CheckAndOfferVudoEventParameters(move.Bundle, move.Target));

        EventTypes.SLOTCONTROLLER_RESUBSCRIBE.Raise();
        if (move.IsValid)
            EventTypes.TRANSFER_COMPLETE.Raise(move.Parameters);

        if (move.IsValid)
            CopySlotsToLevelRecord(move);
    }

    static void CopySlotsToLevelRecord(TransferState move)
    {
        move.Source.OnSlotSave();
        move.Target.OnSlotSave();
    }
}
