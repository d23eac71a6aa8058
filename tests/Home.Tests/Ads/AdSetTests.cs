/*
 * Checks how an ad set is chosen by rules, validated and applied to the configuration of the
 * running game. The first tests hand plain values or JSON to the rule engine and the validators
 * without starting a game. Those on fallbacks use a bare stage, and the ones on served values,
 * purchases and attribution run a prepared game and read the result from the shared configuration
 * record. ForcesAds holds the common test for whether a setup imposes ads on the player.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Endless.Segmentation;
using Services;

namespace Game.Tests.Ads;

public sealed class AdSetTests
{
    // Single quotes stand for double ones in these tables.
    const string ValidSet = "{'SetKey':'mid_ads','IsRVBased':false,'Settings':{'AdsSetupRemote':{'LevelCompleteInterstitialThreshold':90}}}";

    static RemoteConfigData Config => GlobalVariables.RemoteConfigRecord;

    /// <summary>
    /// Either 600 minutes or level 200 is enough for the set with rewarded ads; 599 and 199
    /// together just miss it. The purchase state outranks both: 600 minutes at level 200 with state
    /// 1 still gives iap.
    /// </summary>
    [Theory]
    [InlineData(599, 199, 0, "mid_ads")]
    [InlineData(600, 1, 0, "mid_ads_rv")]
    [InlineData(0, 200, 0, "mid_ads_rv")]
    [InlineData(600, 200, 1, "iap")]
    [InlineData(0, 0, 2, "iap_from_rv")]
    public void The_preset_chooses_by_play_time_level_and_purchases(int minutes, int level, int iapState, string expected) =>
        Assert.Equal(expected,
            CampaignAdSetAssignmentEngine.Evaluate(CampaignRulePresets.CreateReleaseModeSettings(), "CPI", minutes, level, iapState).SelectedSetKey);

    /// <summary>
    /// Only the first row is valid; it shows that spaces and case in a category don't matter. A
    /// rule without conditions is the else, which must exist and stand last. A category that is
    /// left out counts as Empty, so the last row is a duplicate, and that is reported before the
    /// null rule inside it.
    /// </summary>
    [Theory]
    [InlineData("[{}]", "[{'campaign_category':' iaproas ','rules':[{}]}]", "")]
    [InlineData("[]", "[]", "defaultRuleGroup:rules_empty")]
    [InlineData("[{},{'mode':'a'}]", "[]", "defaultRuleGroup:else_must_be_last:index=0")]
    [InlineData("[{'mode':'b'}]", "[]", "defaultRuleGroup:missing_else")]
    [InlineData("[{'mode':'a','playtime_min':5,'playtime_max':4},{}]", "[]", "defaultRuleGroup:invalid_playtime_bounds:index=0")]
    [InlineData("[{}]", "[{'campaign_category':'4','rules':[{}]}]", "campaign_override_category_invalid:index=0")]
    [InlineData("[{}]", "[{'rules':[{}]},{'campaign_category':'EMPTY','rules':[null]}]", "campaign_override_duplicate:Empty")]
    public void Broken_rules_are_rejected_with_their_reason(string rules, string overrides, string expected)
    {
        // Doubled braces give single ones in an interpolated string. The quotes are swapped in the
        // finished text, so no value in the tables can contain an apostrophe.
        var json = $"{{'defaultRuleGroup':{{'rules':{rules}}},'campaignOverrides':{overrides}}}".Replace('\'', '"');
        // The tuple is evaluated from left to right, so reason is already set when it is read.
        Assert.Equal((expected == "", expected), (Json.Read<CampaignAdSetAssignmentSettings>(json)!.TryValidate(out var reason), reason));
    }

    /// <summary>
    /// Each row replaces one part of the valid set. Keys are compared in a normalised form: Mid Ads
    /// collides with mid_ads, and a key of nothing but exclamation marks has nothing left to use.
    /// </summary>
    [Theory]
    [InlineData("mid_ads", "Other Set!", "")]
    [InlineData("mid_ads", "Mid Ads", "duplicate_set_key")]
    [InlineData("mid_ads", "!!", "invalid_set_key")]
    [InlineData("'IsRVBased':false,", "", "is_rv_based_missing:index=1")]
    [InlineData(":90", ":90,'LevelRewardMultiplier':0", "level_reward_multiplier_invalid:index=1")]
    [InlineData(":90", ":90,'ReviveAfterFailEnabled':true,'ReviveAfterFailCount':' '", "revive_after_fail_count_empty:index=1")]
    [InlineData(":90", ":'soon'", "payload_malformed")]
    public void A_broken_ad_set_leaves_the_profile_unchanged(string part, string changed, string expected)
    {
        var profile = new RemoteAdSettingsProfileSO();
        // The first set stays valid and only the second is changed, so the reasons name index 1.
        var json = $"{{'AdSetConfigs':[{ValidSet},{ValidSet.Replace(part, changed)}]}}".Replace('\'', '"');
        Assert.Equal((expected == "", expected), (profile.TryReplaceAdSetConfigsFromJsonRuntime(json, out var error, out _, out _), error));
        // A new profile holds six sets. Success replaces them all with the two from the text, and
        // a failure must leave the six in place, even though the first set of the text was valid.
        Assert.Equal(expected == "" ? 2 : 6, profile.AdSetConfigs.Count);
    }

    /// <summary>
    /// Each row takes away one more thing to fall back on: first the set applied before, then the
    /// profile with its default set, then the setup already in the configuration. With none of them
    /// left, a minimal setup has to be created.
    /// </summary>
    [Theory]
    [InlineData("high_ads", true, true, "current_set_preserved", "high_ads")]
    [InlineData(null, true, true, "default_fallback", "mid_ads")]
    [InlineData(null, false, true, "disaster_fallback", "")]
    [InlineData(null, false, false, "minimum_fallback", "")]
    public void Rules_that_name_a_missing_set_fall_back_in_order(string? tracked, bool hasProfile, bool hasSetup, string source, string setKey)
    {
        using var game = Stage.Play();
        var config = new RemoteConfigData { RuntimeAppliedAdSetKey = tracked, AdsSetupRemote = hasSetup ? new() : null! };
        // This single rule has no conditions, so it matches in every row and names a set that no
        // profile has.
        config.CampaignAdSetAssignmentSettings.defaultRuleGroup!.rules = [new() { set = "missing" }];
        var state = new CampaignRuntimeDebugState();
        var service = new CampaignAdSetAssignmentService(hasProfile ? RemoteAdSettingsProfileSO.LoadLocal() : null);
        // A fallback counts as applied too, so the call returns true in all rows.
        Assert.True(service.TryReevaluateAndApply(config, "", state, out _));
        Assert.Equal((source, setKey), (state.ResolutionSource, state.FinalSetKey));
        Assert.NotNull(config.AdsSetupRemote);
    }

    [Fact]
    public void Broken_served_sets_are_named_in_the_log_and_the_local_ones_hold()
    {
        var lines = new List<string>();
        // Listening begins before the game starts, because the served sets may be rejected during
        // the start.
        Log.Written += Record;
        using var game = Stage.PlayGame(new PreparedSave().Serve("AdSetConfigsJson", """{ "AdSetConfigs": [{}] }"""));
        game.Advance(3);
        Log.Written -= Record;
        Assert.Equal(("local_fallback", "mid_ads"), (Config.RuntimeAdSettingsProfileSource, Config.RuntimeAppliedAdSetKey));
        Assert.Contains(lines, static line => line.Contains("is_rv_based_missing:index=0"));
        Assert.All(Config.RuntimeAdSettingsProfile!.AdSetConfigs, static set => Assert.False(ForcesAds(set.RuntimeSettings!.AdsSetupRemote!)));

        void Record(LogLine line) => lines.Add(line.Text);
    }

    /// <summary>
    /// The first two texts can't be parsed. The third is sound JSON, but its rule names a set that
    /// doesn't exist, so it takes the path through the fallbacks.
    /// </summary>
    [Theory]
    [InlineData("AdSetConfigsJson", "{")]
    [InlineData("AdsSetup", "{")]
    [InlineData("CampaignAdSetAssignmentSettings", """{ "defaultRuleGroup": { "rules": [{ "set": "missing" }] } }""")]
    public void A_broken_ads_value_forces_no_ads(string key, string text)
    {
        using var game = Stage.PlayGame(new PreparedSave(40) { InLevel = true }.Serve(key, text));
        game.Advance(3);
        Assert.Equal((false, false), (ForcesAds(Config.AdsSetupRemote), TestAds.Service.IsBannerVisible));
    }

    [Fact]
    public void Every_shipped_set_offers_rewarded_ads_and_forces_none()
    {
        using var level = new PlayedLevel();
        Assert.Equal(("remote_authority", 7), (Config.RuntimeAdSettingsProfileSource, Config.RuntimeAdSettingsProfile!.AdSetConfigs.Count));
        // The pattern also fails if the setup or its caps are null. Each cap must be above zero,
        // or the set would offer no rewarded ads of that kind.
        Assert.All(Config.RuntimeAdSettingsProfile.AdSetConfigs, static set => Assert.True(set.RuntimeSettings!.AdsSetupRemote is
        {
            LevelThresholdForInter: 1_000_000, IsBannerActive: false, NoInternetBlockingEnabled: false,
            RVCapRemoteData: { RVCapHammer: > 0, RVCapRent: > 0, RVCapRevive: > 0, TotalBoosterCap: > 0 },
        }));
    }

    [Fact]
    public void The_set_and_its_caps_follow_play_time_and_purchases_unless_a_set_is_locked()
    {
        using var level = new PlayedLevel();
        var controls = new CampaignDebugControls();
        // Sets and caps are compared in pairs, because the cap has to change along with the set:
        // 10, then 15 with the rewarded set, then 10 again after the purchase.
        Assert.Equal(("mid_ads", 10), Current());
        controls.AdjustPlayMinutes(600);
        Assert.Equal(("mid_ads_rv", 15), Current());

        IAPManager.Instance!.Buy(IAPProductType.noads, default);
        level.Advance(1);
        level.Tap(The<TestStoreSheet>()!.BuyButton);
        // The purchase takes some frames to arrive, and the set depends on its being counted.
        Assert.True(level.Game.AdvanceUntil(static () => GetSetPlayerDataValues.GetIAP_Count() == 1));
        // The player had the rewarded set when buying, so this is iap_from_rv and not iap.
        Assert.Equal(("iap_from_rv", 10), Current());

        controls.CycleDirectApplySet(1);
        controls.ApplySelectedDirectSet();
        // Coming back from the background must not let the rules replace the locked set.
        level.Game.Minimise(1);
        Assert.Equal("low_ads", Config.RuntimeAppliedAdSetKey);
        controls.ResumeCampaignRules();
        AdsRVCapDetailsPanel.Instance!.Open(AdsRVCapDetailsPanel.CampaignTabIndex);
        // The angle brackets belong to the panel's markup and make sure that the whole name is
        // matched.
        Assert.Contains(">iap_from_rv<", AdsRVCapDetailsPanel.Instance.Text);

        static (string?, int) Current() => (Config.RuntimeAppliedAdSetKey, RVCapControllerForHeart.Instance!.GetMaxCharges());
    }

    /// <summary>
    /// Case, hyphens and spaces are ignored when a known name is looked for inside the campaign. An
    /// unknown campaign gives Others and a blank one Empty.
    /// </summary>
    [Theory]
    [InlineData("US_Hy-Brid ROAS", "HybridRoas")]
    [InlineData("spring", "Others")]
    [InlineData(" ", "Empty")]
    public void An_attribution_sets_the_segment_also_after_a_scene_reload(string campaign, string expected)
    {
        using var level = new PlayedLevel();
        // The reload replaces the scene's objects, so the event has to reach those of the new
        // scene.
        Scenes.Reload();
        level.Advance(1);
        EventTypes.AttributionCampaignReaded.Raise(new AttributionData { Campaign = campaign });
        Assert.Equal((expected, expected),
            (Preferences.GetText(CampaignInputs.SegmentKey), CampaignAdSetRuntimeObserver.Instance!.RuntimeDebugState.RuleGroupKey));
    }

    /// <summary>
    /// The estimate is the mean revenue times 1000, to the nearest ten. Five ads at 0.0149 give
    /// 14.9 and so 10; at 0.0266 they give 26.6 and so 30.
    /// </summary>
    [Theory]
    [InlineData(0.0045, "0")]
    [InlineData(0.0149, "10")]
    [InlineData(0.0266, "30")]
    public void The_cpm_is_estimated_once_from_five_ads(double revenue, string expected)
    {
        using var game = Stage.Play();
        var segments = new List<string>();
        var calculator = new CPMCalculator(segments.Add);
        // The six ads after the first five pay 1 each. A second estimate from them would add
        // another segment to the list.
        for (var i = 0; i < 11; i++)
            calculator.AddAdRevenue(i < 5 ? revenue : 1);

        Assert.Equal([expected], segments);
    }

    /// <summary>
    /// An interstitial threshold below the off level means that some player can reach it.
    /// </summary>
    static bool ForcesAds(AdsSetupRemote setup) => setup.LevelThresholdForInter < AdsSetupRemote.InterstitialsOffLevel || setup.IsBannerActive;
}
