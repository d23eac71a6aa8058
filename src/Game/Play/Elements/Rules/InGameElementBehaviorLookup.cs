/*
 * Defines the fixed rules of five special coin kinds and hands them out through TryGet, which maps
 * a kind to one shared record. IsVudoInteractionAllowed, for instance, reads
 * Slot.RequiresOpenShutter from that record, and a kind without a record passes its shutter test.
 * The slot checks read the state of the slot instead of this table. To add a kind, define its
 * record and give it an arm in TryGet.
 */
using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The rules of the special coins, and what the player, the deal and the boosters may do to a coin or a slot.
/// Ask here instead of testing for a kind by name.
/// </summary>
public static partial class InGameElementBehaviorLookup
{
    /// <summary>
    /// The two bundle rules differ here: a hidden coin ends the bundle search in an opened slot but
    /// is passed over in a rented one.
    /// </summary>
    static readonly InGameElementBehavior hidden = new(
        new(AllowsCompletedSlotMerge: false, BlocksMergeAsNextVudo: true, CanBePickedUpFromSlot: false,
            InGameElementVudoBundleRule.StopSearch, InGameElementVudoBundleRule.Ignore),
        new(),
        new(PoolingItemTypes.HIDDEN_VUDO),
        new(StopsFreeMoveBundleSearch: true, StopsInGameReverseSearch: true, StopsChallengeReverseSearch: true,
            MinimumEmptySlotCountForShuffle: 2, AddsNormalVudoAfterShuffle: true));

    /// <summary>
    /// It matches by value, kind and group like the kinds below, yet accepts any value moved onto
    /// it and may keep a negative index when spawned.
    /// </summary>
    static readonly InGameElementBehavior rainbow = new(
        new(AllowsCompletedSlotMerge: false, BlocksMergeAsNextVudo: false, CanBePickedUpFromSlot: true,
            InGameElementVudoBundleRule.MatchByGuid, InGameElementVudoBundleRule.MatchByGuid),
        new(AcceptsAnyVudoIndex: true),
        new(PoolingItemTypes.RAINBOW_VUDO, PreservesNegativeSpawnIndex: true),
        new());

    /// <summary>
    /// Must stay above the two records that use it: static fields are initialized in textual order,
    /// so placed lower it would still be null when they are built.
    /// </summary>
    static readonly InGameElementBoosterBehavior icedAndStickedBoosters = new(
        StopsInGameReverseSearch: true, RequiresFullDestinationSpaceForChallengeFreeMove: true, MinimumEmptySlotCountForShuffle: 2);

    static readonly InGameElementBehavior iced = new(
        new(AllowsCompletedSlotMerge: false, BlocksMergeAsNextVudo: false, CanBePickedUpFromSlot: false,
            InGameElementVudoBundleRule.MatchByGuid, InGameElementVudoBundleRule.MatchByGuid),
        new(MovesWithoutTransitionDelay: true, MovesAttachedIceBetweenSlots: true, TransferRule: InGameElementTransferRule.IcedVudo),
        new(PoolingItemTypes.ICED_VUDO, SpawnsWithoutFrameDelay: true),
        icedAndStickedBoosters);

    /// <summary>
    /// Unlike an iced coin, this one can be picked up and allows a full slot to merge with it below
    /// the top.
    /// </summary>
    static readonly InGameElementBehavior sticked = new(
        new(AllowsCompletedSlotMerge: true, BlocksMergeAsNextVudo: false, CanBePickedUpFromSlot: true,
            InGameElementVudoBundleRule.MatchByGuid, InGameElementVudoBundleRule.MatchByGuid),
        new(MovesWithoutTransitionDelay: true, ConvertsMovedRainbowCoins: true, TransferRule: InGameElementTransferRule.StickedVudo),
        new(PoolingItemTypes.STICKED_VUDO, SpawnsWithoutFrameDelay: true),
        icedAndStickedBoosters);

    /// <summary>
    /// Spawns from the pool of ordinary coins. RequiresOpenShutter counts only while shuttered
    /// groups are active; IsVudoInteractionAllowed lets the coin through before reading it when
    /// they are off.
    /// </summary>
    static readonly InGameElementBehavior shuttered = new(
        new(AllowsCompletedSlotMerge: true, BlocksMergeAsNextVudo: false, CanBePickedUpFromSlot: true,
            InGameElementVudoBundleRule.MatchByGuid, InGameElementVudoBundleRule.MatchByGuid, RequiresOpenShutter: true),
        new(ConvertsMovedRainbowCoins: true, TransferRule: InGameElementTransferRule.StandardVudo),
        new(PoolingItemTypes.IN_GAME_VUDO),
        new());

    /// <summary>False for ordinary coins, bombs, locks and keys; callers have their own rules for those.</summary>
    public static bool TryGet(VudoUsageType type, [NotNullWhen(true)] out InGameElementBehavior? behavior)
    {
        // A new kind without an arm falls to null, so callers treat it as having no special rules.
        behavior = type switch
        {
            VudoUsageType.HiddenVudo => hidden,
            VudoUsageType.Rainbow => rainbow,
            VudoUsageType.IcedVudo => iced,
            VudoUsageType.StickedVudo => sticked,
            VudoUsageType.ShutteredVudo => shuttered,
            _ => null,
        };
        return behavior is not null;
    }
}
