namespace Quenmarsh.Vellacor.Endless;

// Payloads of the move, deal and merge events.

public sealed record PickUpCoinsEventParameters(int SlotIndex);

/// <param name="ToDifferentSlot">The held bundle started to move there.</param>
public sealed record DropCoinsEventParameters(int SlotIndex, bool ToDifferentSlot);

/// <param name="DurationTime">Seconds until the coins that stay behind settle.</param>
public sealed record CancelHoldEventParameters(float DurationTime);

public sealed record TransferCompletedParameters(int FromSlotIndex, int ToSlotIndex, int VudoIndex, int VudoCount);

public sealed record TransferFailedEventParameters(int FromSlotIndex, int ToSlotIndex);

/// <param name="DealCount">The player's deals before this one.</param>
public sealed record DealEventParameters(int DealCount, int SpawnableVudoCount);

/// <param name="VudoIndex">The value that merged, not the new one.</param>
/// <param name="IsCombo">1 when several slots merged on one press.</param>
public sealed record MergeEventParameters(int VudoIndex, int IsCombo, int SlotIndex, bool IsUITargetReached, bool HasNewVudoTransition);

/// <param name="ComboCount">Slots that merged on this press.</param>
/// <param name="SlotSystems">Those found first, then all that merged: one may stand in it twice.</param>
public sealed record MergeButtonClickedEventParameters(int IsCombo, int ComboCount, int VudoMoved, int VudoWrongMoved, IReadOnlyList<SlotSystem> SlotSystems);

public sealed record ShuffleCompleteEventParameters(bool IsRewardedWatched);

public sealed record NewVudoOpenedEventParameters(int OpenedVudoIndex);

public sealed record VudoRemovedFromGameEventParameters(int RemovedVudoIndex);

public sealed record ExtraVudoOfferedEventParameters(int VudoIndex, int VudoCount, string RewardedPlacementName);

public sealed record ExtraVudoOfferRemovedEventParameters;

/// <summary>Raised after a move so that extra coins can be offered on the target slot.</summary>
public sealed record CheckAndOfferVudoEventParameters(IReadOnlyList<VudoBase> SelectedFromVudoBundle, SlotBase To);
