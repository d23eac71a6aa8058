namespace Quenmarsh.Vellacor.Endless;

/// <summary>What may be done to a coin.</summary>
partial class InGameElementBehaviorLookup
{
    /// <summary>True if the player or a booster may act on the coin.</summary>
    public static bool IsVudoInteractionAllowed(VudoBase? coin)
    {
        if (!coin.Exists() || !IsVudoInPlayableArea(coin))
            return false;

        if (coin.vudoUsageType == VudoUsageType.ShutteredVudo && !InGameElementsActivation.IsShutterVudoGroupActive)
            return true;

        return !TryGet(coin.vudoUsageType, out var behavior) || !behavior.Slot.RequiresOpenShutter
            || coin.shutterState == ShutterState.Open;
    }

    /// <summary>False for a coin under glass.</summary>
    public static bool IsVudoInPlayableArea(VudoBase? coin)
    {
        if (!coin.Exists())
            return false;

        if (coin.MemberOfSlotPlacePoint is not { } place || place.Object.GetInParents<SlotBase>() is not { } slot)
            return true;

        var order = slot is IPointsInSlot points ? points.GetIndexOfSlotPlacePoint(place) : -1;
        return order < 0 || order >= GetFirstPlayableVudoOrder(slot);
    }

    /// <summary>The lowest place that isn't under glass.</summary>
    public static int GetFirstPlayableVudoOrder(SlotBase? slot) => GetFirstPlayableVudoOrder(slot?.GetAttachedSlotSystem());

    /// <inheritdoc cref="GetFirstPlayableVudoOrder(SlotBase?)"/>
    public static int GetFirstPlayableVudoOrder(SlotSystem? slotSystem) =>
        InGameElementsActivation.IsGlassBlockerActive && slotSystem is not null && slotSystem.GetHasGlassBlocker()
            ? slotSystem.GetGlassBlockerBlockedVudoCount()
            : 0;

    public static bool CanUseFreeMoveOnVudo(VudoBase? coin) => IsVudoInteractionAllowed(coin);
}
