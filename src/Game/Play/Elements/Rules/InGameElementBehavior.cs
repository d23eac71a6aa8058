using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The rules of one kind of special coin.</summary>
public sealed record InGameElementBehavior(
    InGameElementSlotBehavior Slot,
    InGameElementMovementBehavior Movement,
    InGameElementSpawnBehavior Spawn,
    InGameElementBoosterBehavior Booster);

/// <summary>How the coin behaves while it lies in a slot.</summary>
/// <param name="AllowsCompletedSlotMerge">A full slot may merge with it below its top.</param>
/// <param name="BlocksMergeAsNextVudo">Lying on another coin, it keeps the slot from merging.</param>
/// <param name="VudoBundleRule">How it takes part in the top bundle of an opened slot.</param>
/// <param name="RentableSlotVudoBundleRule">How it takes part in the top bundle of a rented slot.</param>
public sealed record InGameElementSlotBehavior(
    bool AllowsCompletedSlotMerge,
    bool BlocksMergeAsNextVudo,
    bool CanBePickedUpFromSlot,
    InGameElementVudoBundleRule VudoBundleRule,
    InGameElementVudoBundleRule RentableSlotVudoBundleRule,
    bool RequiresOpenShutter = false);

/// <summary>How the coin is moved, and what may be moved onto it.</summary>
/// <param name="MovesWithoutTransitionDelay">All coins of a bundle fly at once and don't turn over.</param>
/// <param name="ConvertsMovedRainbowCoins">Rainbow coins that land on it take its value.</param>
public sealed record InGameElementMovementBehavior(
    bool MovesWithoutTransitionDelay = false,
    bool MovesAttachedIceBetweenSlots = false,
    bool AcceptsAnyVudoIndex = false,
    bool ConvertsMovedRainbowCoins = false,
    InGameElementTransferRule TransferRule = InGameElementTransferRule.Default);

public sealed record InGameElementSpawnBehavior(
    PoolingItemTypes PoolingItemType,
    bool SpawnsWithoutFrameDelay = false,
    bool PreservesNegativeSpawnIndex = false);

/// <param name="MinimumEmptySlotCountForShuffle">Free places that a slot must have before a shuffle puts a bundle there.</param>
/// <param name="AddsNormalVudoAfterShuffle">A shuffle covers the bundle with an ordinary coin.</param>
public sealed record InGameElementBoosterBehavior(
    bool StopsFreeMoveBundleSearch = false,
    bool StopsInGameReverseSearch = false,
    bool StopsChallengeReverseSearch = false,
    bool RequiresFullDestinationSpaceForChallengeFreeMove = false,
    int MinimumEmptySlotCountForShuffle = 0,
    bool AddsNormalVudoAfterShuffle = false);

/// <summary>What boosters may do to a slot.</summary>
public sealed record InGameElementSlotBoosterBehavior(bool CanShuffle, bool CanUseFreeMove, bool CanUseHammer);

/// <summary>What a coin does to the search for the top bundle, which goes from the top down.</summary>
public enum InGameElementVudoBundleRule
{
    /// <summary>It is passed over.</summary>
    Ignore,

    /// <summary>It joins when value, kind and group are those of the top coin; otherwise the search ends.</summary>
    MatchByGuid,

    /// <summary>The search ends here.</summary>
    StopSearch,
}

/// <summary>Which test a moved bundle must pass.</summary>
public enum InGameElementTransferRule { Default, IcedVudo, StickedVudo, StandardVudo }
