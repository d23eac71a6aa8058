namespace Quenmarsh.Vellacor.Endless;

// Payloads of the slot events. Slot indexes count from 0 unless noted.

/// <summary>A slot kind was switched to open, in play. <paramref name="SlotIndex"/> counts from 1.</summary>
public sealed record SlotOpenActivateEventParameters(int SlotIndex);

/// <inheritdoc cref="SlotOpenActivateEventParameters"/>
public sealed record SlotLockedEventParameters(int SlotIndex);

/// <inheritdoc cref="SlotOpenActivateEventParameters"/>
public sealed record SlotLockedActivateEventParameters(int SlotIndex);

/// <summary>The player opened a locked slot.</summary>
public sealed record SlotOpenedEventParameters(int SlotIndex, LockedOpenType LockedOpenType);

public enum LockedOpenType { None, WithCheckpoint, WithBasePrice, WithBasePricePlus1, WithBasePricePlus2 }

public sealed record RentSlotOpenedEventParameters(int RentSlotIndex, bool IsRewardedAdWatched, RentButtonType RentFromWhere);

public enum RentButtonType { None, MainUI, NoMoreMoves }

public sealed record RentSlotAvailableEventParameters(int SlotSystemIndex);

public sealed record RentSlotClosedEventParameters(int RentSlotIndex);

public sealed record RentSlotThrowVudoEventParameters(int RentSlotIndex);

public sealed record MergeableSlotEventParameters(int SlotIndex);

public sealed record HasMergeableSlotParemeters(bool IsMergeable, SlotType SlotType = default, int SlotIndex = 0, int VudoIndex = 0);

/// <param name="FullnessPercentage">Percentage of filled places on the opened slots.</param>
/// <param name="OpenedSlotsEmptyPointCountList">Empty places of every slot in the table's order; 0 for slots that aren't open.</param>
public sealed record OpenedSlotsFullnessEventParameters(float FullnessPercentage, IReadOnlyList<int> OpenedSlotsEmptyPointCountList);

/// <summary>How many slots are wholly empty.</summary>
public sealed record EmptySlotCountEventParameters(int EmptyOpenedSlotPlacePointCount, int EmptyRentableSlotPlacePointCount);
