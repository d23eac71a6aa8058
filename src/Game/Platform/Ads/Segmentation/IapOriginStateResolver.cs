/*
 * Decides whether a player's purchases count as rewarded-based and stores the answer with a flag
 * that blocks later changes. TryCaptureOnPurchase classifies by the ad set in force at the
 * purchase, while TryBootstrapFromLegacyState relies on older player flags. Both refuse without a
 * player, without a counted purchase or once an origin is recorded, and both store through Record.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>Records, once per player, whether their purchases began while a rewarded-based ad set was in force.</summary>
public static class IapOriginStateResolver
{
    static PlayerData? Player => GlobalVariables.GameData?.Player;

    /// <summary>The recorded values, for log lines.</summary>
    internal static string Description => $"iapCount={Player?.IAP_Count} | iapOriginIsRv={Player?.IapOriginIsRv}";

    /// <summary>Derives the origin of a player who bought before it was recorded.</summary>
    public static bool TryBootstrapFromLegacyState(out string reason)
    {
        reason = Player switch
        {
            null => "player_null",
            { IAP_Count: < 1 } => "iap_count_zero",
            { HasIapOriginState: true } => "origin_already_initialized",
            _ => "",
        };
        if (reason != "")
            return false;

        Record(ResolveLegacyRvOrigin(Player!, out reason));
        return true;
    }

    public static bool TryCaptureOnPurchase(out string reason)
    {
        // The purchase must already be counted when this runs, since a count of 0 is turned away.
        // A second purchase stops at the recorded flag, so the first answer stands.
        reason = Player switch
        {
            null => "player_null",
            { HasIapOriginState: true } => "origin_already_initialized",
            { IAP_Count: < 1 } => "iap_count_zero",
            _ => "",
        };
        if (reason != "")
            return false;

        var isRv = ResolveCurrentIapOriginIsRv(out var classification);
        Record(isRv);
        reason = (isRv ? "captured_purchase_origin_rv_based:" : "captured_purchase_origin_non_rv:") + classification;
        return true;
    }

    public static bool ResolveCurrentIapOriginIsRv(out string reason)
    {
        // If the set cannot be classified, the origin is taken as not rewarded and the reason says
        // so, for example "remote_config_null_default_non_rv".
        var isResolved = CurrentAdSetRvClassificationResolver.TryResolve(GlobalVariables.RemoteConfigRecord, out var isRv, out var how);
        reason = isResolved ? "resolved_from_" + how : how + "_default_non_rv";
        return isResolved && isRv;
    }

    public static bool ResolveLegacyRvOrigin(PlayerData player, out string reason)
    {
        // The order of the cases matches the result below: the first two give true, the others
        // false. RVSegmentedUser alone does not show whether the purchase came before or after the
        // segment, so it counts as not rewarded.
        reason = player switch
        {
            { HasIAPAfterRVSegmented: true } => "bootstrap_from_has_iap_after_rv_segmented",
            { HasEnteredRvTierWithoutIap: true } => "bootstrap_from_has_entered_rv_tier_without_iap",
            { RVSegmentedUser: true } => "bootstrap_ambiguous_default_non_rv",
            _ => "bootstrap_from_not_rv_segmented",
        };
        return player.HasIAPAfterRVSegmented || player.HasEnteredRvTierWithoutIap;
    }

    static void Record(bool isRv)
    {
        // This flag makes both entry points refuse from now on.
        GetSetPlayerDataValues.SetHasIapOriginState(true);
        GetSetPlayerDataValues.SetIapOriginIsRv(isRv);
    }
}
