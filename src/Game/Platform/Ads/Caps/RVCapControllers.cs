/*
 * Gives ten placements and the spin a daily cap each by passing a preference key and a count event
 * to RVCapControllerBase, which does the counting. The six boosters, rent among them, pass
 * isBooster, so a claim must also get a use from RVCapTotalBoosterUsageController; revive, heart,
 * the coin offer and the level reward stand outside that shared cap. Maxima are read from the live
 * ads setup at each call, except the spin's, which comes from the remote config. Without a live
 * setup the other maxima become 0 and IsEmpty holds.
 */
using static Quenmarsh.Vellacor.Endless.RVCap.RVCapEventTypes;

namespace Quenmarsh.Vellacor.Endless;

// One daily cap per rewarded placement: its preference key, its count event and its maximum.

public sealed class RVCapControllerForShuffle()
    : RVCapControllerBase("RVCap_Shuffle_UsedCount", BOOSTER_SHUFFLE_RVCAP_COUNT_CHANGED, isBooster: true)
{
    public static RVCapControllerForShuffle? Instance => The<RVCapControllerForShuffle>();

    /// <summary>
    /// With a maximum of 5, 3 used and 1 use left in the shared cap, GetCurrentCharges gives 1, not
    /// 2.
    /// </summary>
    protected override int? DailyMaximum => Caps?.RVCapShuffle;
}

public sealed class RVCapControllerForHammer()
    : RVCapControllerBase("RVCap_Hammer_UsedCount", BOOSTER_HAMMER_RVCAP_COUNT_CHANGED, isBooster: true)
{
    public static RVCapControllerForHammer? Instance => The<RVCapControllerForHammer>();

    protected override int? DailyMaximum => Caps?.RVCapHammer;
}

public sealed class RVCapControllerForFreeMove()
    : RVCapControllerBase("RVCap_FreeMove_UsedCount", BOOSTER_FREEMOVE_RVCAP_COUNT_CHANGED, isBooster: true)
{
    public static RVCapControllerForFreeMove? Instance => The<RVCapControllerForFreeMove>();

    protected override int? DailyMaximum => Caps?.RVCapFreeMove;
}

public sealed class RVCapControllerForUndo()
    : RVCapControllerBase("RVCap_Undo_UsedCount", BOOSTER_UNDO_RVCAP_COUNT_CHANGED, isBooster: true)
{
    public static RVCapControllerForUndo? Instance => The<RVCapControllerForUndo>();

    protected override int? DailyMaximum => Caps?.RVCapUndo;
}

public sealed class RVCapControllerForReverse()
    : RVCapControllerBase("RVCap_Reverse_UsedCount", BOOSTER_REVERSE_RVCAP_COUNT_CHANGED, isBooster: true)
{
    public static RVCapControllerForReverse? Instance => The<RVCapControllerForReverse>();

    protected override int? DailyMaximum => Caps?.RVCapReverse;
}

public sealed class RVCapControllerForRent()
    : RVCapControllerBase("RVCap_Rent_UsedCount", RENT_RVCAP_COUNT_CHANGED, isBooster: true)
{
    public static RVCapControllerForRent? Instance => The<RVCapControllerForRent>();

    protected override int? DailyMaximum => Caps?.RVCapRent;
}

public sealed class RVCapControllerForRevive()
    : RVCapControllerBase("RVCap_Revive_UsedCount", REVIVE_RVCAP_COUNT_CHANGED)
{
    public static RVCapControllerForRevive? Instance => The<RVCapControllerForRevive>();

    protected override int? DailyMaximum => Caps?.RVCapRevive;
}

public sealed class RVCapControllerForHeart()
    : RVCapControllerBase("RVCap_Heart_UsedCount", HEART_RVCAP_COUNT_CHANGED)
{
    public static RVCapControllerForHeart? Instance => The<RVCapControllerForHeart>();

    protected override int? DailyMaximum => Caps?.RVCapHeart;
}

/// <summary>
/// SlotOpened checks IsEmpty before it offers coins, and calls ClaimReward after the claimed coins
/// have spawned.
/// </summary>
public sealed class RVCapControllerForVudoOffer()
    : RVCapControllerBase("RVCap_VudoOffer_UsedCount", VUDO_OFFER_RVCAP_COUNT_CHANGED)
{
    public static RVCapControllerForVudoOffer? Instance => The<RVCapControllerForVudoOffer>();

    protected override int? DailyMaximum => Caps?.RVCapVudoOffer;
}

public sealed class RVCapControllerForLevelCompleteReward()
    : RVCapControllerBase("RVCap_LevelCompleteReward_UsedCount", LEVEL_COMPLETE_REWARD_RVCAP_COUNT_CHANGED)
{
    public static RVCapControllerForLevelCompleteReward? Instance => The<RVCapControllerForLevelCompleteReward>();

    protected override int? DailyMaximum => Caps?.RVCapLComplete;
}

/// <summary>The spin's maximum belongs to the spin feature, not to the ad set.</summary>
public sealed class RVCapContollerForSpin() : RVCapControllerBase("RVCap_Spin_UsedCount", SPIN_RVCAP_COUNT_CHANGED)
{
    public static RVCapContollerForSpin? Instance => The<RVCapContollerForSpin>();

    protected override int? DailyMaximum => GlobalVariables.RemoteConfigRecord?.RVCapLimitForSpin;

    /// <summary>
    /// While the spin is off, ClaimReward neither counts nor raises, and the new-day event leaves
    /// the stored count alone.
    /// </summary>
    protected override bool IsCounting => GlobalVariables.RemoteConfigRecord is { SpinActive: true };

    /// <summary>
    /// Unlike the base, this lets a negative maximum through: at -1 IsEmpty holds and the event
    /// carries RVCap -1 with RVCount 0, so its IsFull is false.
    /// </summary>
    public override int GetMaxCharges() => DailyMaximum ?? 0;

    /// <summary>
    /// RVCAP_ADAPTED concerns the ads setup, which the spin's maximum doesn't come from, so no
    /// count event follows it.
    /// </summary>
    protected override void OnRVCapAdapted() { }
}
