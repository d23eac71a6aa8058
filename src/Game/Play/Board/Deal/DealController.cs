namespace Quenmarsh.Vellacor.Endless;

/// <summary>Deals new coins onto the open slots. It is free, and leaves one slot out.</summary>
public sealed partial class DealController : Component
{
    Tween? report;

    public static DealController? Instance => The<DealController>();

    /// <summary>From the press until the last coin has its place. It may still have to fly there.</summary>
    public bool IsDealing { get; private set; }

    /// <summary>Coins spawned by the running deal; incremented by the spawner.</summary>
    public int totalSpawnedVudoCount;

    /// <summary>The running deal's limits on the newest values.</summary>
    public DealLimits Limits { get; private set; } = new();

    static SlotController? Slots => TableManager.CurrentSlots;

    /// <summary>Seconds of a coin's flight.</summary>
    static float FlightTime => GlobalVariables.VudoMovementTimeWithoutTransition;

    /// <summary>Deals, unless a deal is running or no slot has room.</summary>
    public void Deal()
    {
        // The last deal's coins may still be flying; its end is reported early.
        report?.Kill(complete: true);
        if (!IsDealing && Slots is { IsRevealingGlassHiddenCoins: false } slots && HasAvailableSlotForDeal(slots))
            StartSequence(Dealing(slots));
    }

    public static bool HasAvailableSlotForDeal(SlotController slots) => GetAvailableSlotsForDeal(slots).Count > 0;

    /// <summary>The slots that a deal may serve. Those with offered coins only when there are no others.</summary>
    public static List<SlotSystem> GetAvailableSlotsForDeal(SlotController slots)
    {
        var available = slots.DetectEmptyAndNotVudoOfferedSlotSystemOnSlotOpened().FindAll(InGameElementBehaviorLookup.CanReceiveDeal);
        return available.Count > 0 ? available : slots.DetectEmptySlotPointsOnSlotOpened().FindAll(InGameElementBehaviorLookup.CanReceiveDeal);
    }

    protected override void WhenActive() => this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);

    protected override void WhenInactive() => report?.Kill();

    /// <summary>Cancels the deal when its table is left.</summary>
    void OnGameStateChanged(object? parameter)
    {
        if (parameter is not GameStateChangedEParams { GameState: GameStates.MAIN_MENU or GameStates.TABLE_CHANGING })
            return;

        this.StopSequences();
        report?.Kill();
    }

    IEnumerator<Wait> Dealing(SlotController slots)
    {
        var hasEnded = false;
        IsDealing = true;
        totalSpawnedVudoCount = 0;
        Limits = new DealLimits();
        spawns.Clear();
        try
        {
            EventTypes.DealFunctionStarted.Raise();
            EventTypes.DEAL_START_EVENT.Raise();
            var steps = IsForTutorial ? DealForTutorial(slots) : DealAsPlanned(slots);
            while (steps.MoveNext())
                yield return steps.Current;

            yield return Wait.EndOfFrame;
            slots.FetchSaveableSlotsList();
            hasEnded = true;
        }
        finally
        {
            IsDealing = false;
            if (hasEnded)
                ReportLater(totalSpawnedVudoCount);
            else
                EventTypes.DealFunctionEnded.Raise();
        }
    }

    /// <summary>Raises DEAL after the coins land. DealFunctionEnded is raised even if the delay is cancelled.</summary>
    void ReportLater(int coins)
    {
        var isReported = false;
        report = Tweens.Later(this, 2 * FlightTime, () =>
        {
            isReported = true;
            RaiseDealEvent(coins);
        }).OnKill(() =>
        {
            if (!isReported)
                EventTypes.DealFunctionEnded.Raise();
        });
    }

    static void RaiseDealEvent(int coins)
    {
        var deals = GetSetPlayerDataValues.GetDealCount();
        var dealt = new DealEventParameters(deals, coins);
        try
        {
            EventTypes.DEAL.Raise(dealt);
        }
        finally
        {
            EventTypes.DealFunctionEnded.Raise(dealt);
        }

        GetSetPlayerDataValues.SetDealCount(deals + 1);
    }
}
