/*
 * Decides when a move earns a coin offer. EachFrame runs a timer up to VudoOfferMaxTimer; once it
 * is full, CHECK_AND_OFFERCOIN leads to OfferVudoByConditions, which checks the coin's value and
 * the room, then hands over to the slot, which checks ad policy, cap and bundle. The timer returns
 * to 0 when an offer is made and again when its ad ends, so a refused attempt leaves it full for
 * the next move.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Offers extra coins for an ad after a move of one of the two newest values, at most once per timer run.</summary>
public sealed class VudoOfferController : Component
{
    const int DefaultCoinCount = 3;
    const int MinNewestVudoNumber = 7;

    /// <summary>Seconds played since the last offer. It survives scene reloads but isn't saved.</summary>
    static float vudoOfferTimer;

    public static VudoOfferController? Instance => The<VudoOfferController>();

    public static bool CanOfferCoins(SlotSystem? slot) =>
        slot is not null && !slot.GetHasShutter() && !slot.GetHasRopeSlot() && !slot.GetHasWoodenSlot()
        && !slot.GetHasColoredSlot() && !slot.GetHasGlassBlocker();

    public DDA_VudoOfferType GetActiveVudoOfferType(out int coinCount)
    {
        // A difficulty config with an offer wins over the remote config, and it alone can bring a
        // count other than 3.
        if (DDAController.ActiveConfig is { } difficulty && difficulty.TryGetVudoOffer(out var type, out coinCount))
            return type;

        coinCount = DefaultCoinCount;
        return (DDA_VudoOfferType)(GlobalVariables.RemoteConfigRecord?.VudoOfferType ?? 0);
    }

    public float GetVudoOfferTimer() => vudoOfferTimer;

    public bool IsVudoOfferTimerCompleted() => vudoOfferTimer >= AdsSetupRemote.LiveOrDefault.VudoOfferMaxTimer;

    public void ResetMaxVudoOfferTimer() => vudoOfferTimer = 0;

    public void OfferVudoByConditions(IReadOnlyList<VudoBase> movedCoins, SlotBase destination)
    {
        var type = GetActiveVudoOfferType(out var count);
        var newest = GlobalVariables.CurrentLevelData.LastOpenedVudoNumber;
        if (count <= 0 || newest < MinNewestVudoNumber || !IsVudoOfferTimerCompleted() || movedCoins.Count == 0 || destination is not SlotOpened slot)
            return;

        var vudoIndex = movedCoins[0].vudoIndex;
        // vudoIndex is one below the coin's number: with newest 10, index 9 gives 0, the newest,
        // and index 8 gives 1, the second newest.
        var isWanted = (newest - (vudoIndex + 1), type)
            is (0, DDA_VudoOfferType.LastVudo) or (1, DDA_VudoOfferType.SecondLastVudo) or (0 or 1, DDA_VudoOfferType.LastAndSecondLastVudo);
        if (!isWanted)
            return;

        // The old offer goes even if the new one is then refused.
        slot.DeleteVirtualVudoOfferReward();
        if (slot.GetEmptySlotPlacePointCount() >= count)
            slot.VudoOfferActivationAfterXSameVudo(vudoIndex, count);
    }

    protected override void WhenActive() =>
        this.Listen<CheckAndOfferVudoEventParameters>(EventTypes.CHECK_AND_OFFERCOIN, move => OfferVudoByConditions(move.SelectedFromVudoBundle, move.To));

    protected override void EachFrame()
    {
        // No time passes while offers are off or a tutorial is unfinished; a missing
        // TutorialController doesn't hold the timer.
        var isRunning = GetActiveVudoOfferType(out var count) != DDA_VudoOfferType.None && count > 0
            && TutorialController.Instance is not { IsTutorialCompleted: false };
        if (isRunning && !IsVudoOfferTimerCompleted())
            vudoOfferTimer += Time.Delta;
    }
}
