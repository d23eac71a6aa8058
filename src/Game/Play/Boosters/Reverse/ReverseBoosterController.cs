namespace Quenmarsh.Vellacor.Endless;

/// <summary>The reverse booster: turns the order of a slot's coins upside down, above the highest coin that blocks it.</summary>
public sealed class ReverseBoosterController : ArmedBoosterController
{
    /// <summary>Raised when the armed booster is cancelled. The booster bus has no event for this.</summary>
    public event Action? Canceled;

    public static ReverseBoosterController? Instance => The<ReverseBoosterController>();

    public override BoosterTypes BoosterType => BoosterTypes.REVERSE;

    /// <summary>The filled places to reverse, bottom first.</summary>
    public static List<SlotPlacePoint> GetSlotPlacePoint(SlotOpened slot) =>
        [.. slot.slots.Where(static place => place.attachedVudo is not null).Reverse().TakeWhile(static place => !StopsReverseSearch(place.attachedVudo!)).Reverse()];

    /// <summary>The coins to reverse, bottom first.</summary>
    public static List<VudoBase> GetAllCoins(SlotOpened slot) => GetSlotPlacePoint(slot).ConvertAll(static place => place.attachedVudo!);

    /// <summary>True if the coins have at least two different values.</summary>
    public static bool CanReserve(List<VudoBase> coins) => coins.Exists(coin => coin.vudoIndex != coins[0].vudoIndex);

    /// <summary>Coins under glass stop the search too: they can't be moved.</summary>
    public static bool StopsReverseSearch(VudoBase coin) =>
        !InGameElementBehaviorLookup.IsVudoInPlayableArea(coin)
        || (InGameElementBehaviorLookup.TryGet(coin.vudoUsageType, out var behavior)
            && (GameStateManager.IsInChallenge ? behavior.Booster.StopsChallengeReverseSearch : behavior.Booster.StopsInGameReverseSearch));

    public static void NoReverseWarning() => Refuse(EventTypesBooster.BOOSTER_CAN_NOT_REVERSE);

    public void StartReverse()
    {
        if (Stock <= 0)
            return;

        GlobalVariables.IsReverseActive = true;
        EventTypesBooster.BOOSTER_REVERSE_STARTED.Raise();
    }

    public override bool CanTarget(VudoSlot slot) =>
        slot is SlotOpened opened && InGameElementBehaviorLookup.CanUseReverseOnSlot(opened)
        && GetAllCoins(opened) is var coins && CanReserve(coins) && !IsSameUpsideDown(coins);

    public override void Apply(VudoSlot slot)
    {
        if (IsPlaying)
            ReverseSlot(slot);
    }

    public void ReverseSlot(VudoSlot slot)
    {
        if (TryReverse(slot, EventTypes.SNAPSHOT_INGAME))
            EndReverse();
    }

    /// <summary>The places hold the reversed order at once; the coins fly there afterwards. A refused slot plays the warning.</summary>
    /// <param name="snapshot">The event that records an undo step.</param>
    internal bool TryReverse(VudoSlot slot, EventTypes snapshot)
    {
        if (!CanTarget(slot) || TransferController.Instance is not { } transfers)
        {
            NoReverseWarning();
            return false;
        }

        var places = GetSlotPlacePoint((SlotOpened)slot);
        var coins = places.ConvertAll(static place => place.attachedVudo!);
        coins.Reverse();
        snapshot.Raise();
        if (!transfers.Transfer(coins, places, slot, slot))
            return false;

        RelocateMarkers(slot, coins);
        return true;
    }

    public override void Cancel()
    {
        if (!GlobalVariables.IsReverseActive)
            return;

        GlobalVariables.IsReverseActive = false;
        Canceled?.Invoke();
    }

    protected override void WhenActive()
    {
        base.WhenActive();
        this.Listen([EventTypes.LEVEL_INITIALIZATION_COMPLETE, EventTypes.LEVEL_COMPLETE], Cancel);
    }

    /// <summary>A booster spent on such coins, for instance 2 3 2, would change nothing.</summary>
    static bool IsSameUpsideDown(List<VudoBase> coins)
    {
        var order = coins.ConvertAll(static coin => (coin.vudoIndex, coin.vudoUsageType, coin.guiid ?? SpawnManager.NoGroup, coin.shutterState));
        return order.SequenceEqual(Enumerable.Reverse(order));
    }

    /// <summary>A marker hangs on its group's front coin, which is another one now. Each group keeps its counter.</summary>
    static void RelocateMarkers(VudoSlot slot, List<VudoBase> reversed)
    {
        var bundles = slot.GetAllVudoBundleInfos();
        foreach (var coin in reversed)
            coin.Attachment?.Destroy();

        slot.AddAttachments(bundles);
    }

    internal void EndReverse()
    {
        GlobalVariables.IsReverseActive = false;
        ChangeAmount(-1);
        EventTypesBooster.BOOSTER_REVERSE_ENDED.Raise();
        ReportUse();
    }
}
