using static Quenmarsh.Vellacor.Endless.Ads.AdSetKeys;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>The built-in ad set rules. A build with the symbol CAMPAIGN_TEST_RULES reaches the rewarded tier within minutes.</summary>
public static class CampaignRulePresets
{
    static readonly Tier releaseTier = new(Minutes: 600, Level: 200);
    static readonly Tier testTier = new(Minutes: 3, Level: 5);
    static readonly Tier testIapRoasTier = new(Minutes: 1, Level: 2);

#if CAMPAIGN_TEST_RULES
    public static CampaignRuleSetMode CurrentRuleSetMode => CampaignRuleSetMode.Test;
#else
    public static CampaignRuleSetMode CurrentRuleSetMode => CampaignRuleSetMode.Release;
#endif

    public static int ActiveRvTierPlaytimeThreshold => (IsTest ? testTier : releaseTier).Minutes;

    public static int ActiveRvTierLevelThreshold => (IsTest ? testTier : releaseTier).Level;

    static bool IsTest => CurrentRuleSetMode == CampaignRuleSetMode.Test;

    public static CampaignAdSetAssignmentSettings CreateCurrentModeSettings() => IsTest ? CreateTestModeSettings() : CreateReleaseModeSettings();

    public static CampaignAdSetAssignmentSettings CreateReleaseModeSettings() => new() { defaultRuleGroup = DefaultGroup(releaseTier) };

    public static CampaignAdSetAssignmentSettings CreateTestModeSettings() => new()
    {
        defaultRuleGroup = DefaultGroup(testTier),
        campaignOverrides =
        [
            new() { campaign_category = nameof(CampaignStatus.IAPRoas), rules = [RewardedTierRule(testIapRoasTier), .. BuyerRules(), new()] },
            new() { campaign_category = nameof(CampaignStatus.AdRoas), rules = [.. BuyerRules(), new()] },
        ],
    };

    public static string GetTestModeRuleDescription(CampaignStatus status) => status switch
    {
        CampaignStatus.AdRoas => "AdRoas override => C1->iap, C2->iap_from_rv | else->mid_ads",
        CampaignStatus.IAPRoas => $"IAPRoas override => A>={testIapRoasTier.Minutes}m OR L>={testIapRoasTier.Level}: "
            + $"C0->{MidRewarded}, C1->{Iap}, C2->{IapFromRewarded} | else->{Mid}",
        _ => $"defaultRuleGroup => C1->{Iap}, C2->{IapFromRewarded}, A>={testTier.Minutes}m OR L>={testTier.Level} + C0->{MidRewarded} | else->{Mid}",
    };

    static CampaignAdSetDefaultRuleGroup DefaultGroup(Tier tier) => new() { rules = [.. BuyerRules(), RewardedTierRule(tier), new()] };

    static CampaignAdSetRule[] BuyerRules() =>
        [Rule(CampaignIAPState.IapFromNonRv, Iap, default), Rule(CampaignIAPState.IapFromRv, IapFromRewarded, default)];

    static CampaignAdSetRule RewardedTierRule(Tier tier) => Rule(CampaignIAPState.NoIap, MidRewarded, tier);

    static CampaignAdSetRule Rule(CampaignIAPState state, string set, Tier from) =>
        new() { mode = "a_or_b", playtime_min = from.Minutes, level_min = from.Level, IAPState = (int)state, set = set };

    readonly record struct Tier(int Minutes, int Level);
}

public enum CampaignRuleSetMode { Release, Test }
