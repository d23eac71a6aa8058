/*
 * Turns the running game's ad state into the text of one tab of the debug panel. Describe picks a
 * builder by tab index, Begin opens a fresh AdsDebugText with a header, and the builder adds rows
 * to it. Nothing is cached here, so a new call reads the values again. Thresholds come from the
 * live setup or its default, and a missing AdsController shows as -1, null or False rather than
 * failing.
 */
using Quenmarsh.Vellacor.Endless.Segmentation;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>What each tab of the ads panel says, read from the running game.</summary>
static class AdsDebugTabs
{
    const float DefaultCalendarTimerThreshold = 60;

    static AdsSetupRemote Setup => AdsSetupRemote.LiveOrDefault;

    static AdsController? Controller => AdsController.Instance;

    /// <summary>
    /// -1 marks a missing controller, as 0 would look like an ad shown just now.
    /// </summary>
    static float Passed => Controller?.GetPassedTimeAfterLastAdShow() ?? -1;

    /// <summary>
    /// The timer is static and could be read without a controller; -1 then keeps this value in line
    /// with Passed.
    /// </summary>
    static float Idle => Controller is null ? -1 : AdsControllerInterstitialState.GameIdleTimer;

    /// <summary>
    /// A threshold of 0 or less falls back to the default: 0 gives 60, 45 stays 45.
    /// </summary>
    static float CalendarThreshold => Setup.CalendarTimerThreshold > 0 ? Setup.CalendarTimerThreshold : DefaultCalendarTimerThreshold;

    /// <summary>
    /// An index without a case of its own gives the caps tab, which ignores the label and has the
    /// revive gate appended to the same text.
    /// </summary>
    public static string Describe(int tabIndex, string label) => (tabIndex switch
    {
        0 => Thresholds(Begin(label)),
        1 => InterstitialRuntime(Begin(label)),
        2 => RestartAndCalendar(Begin(label)),
        3 => Banner(Begin(label)),
        AdsRVCapDetailsPanel.CampaignTabIndex => Campaign(Begin(label)),
        AdsRVCapDetailsPanel.AdvancedTabIndex => Advanced(Begin(label)),
        _ => ReviveGate(Caps(Begin("Rewarded Cap Runtime"))),
    }).ToString();

    static AdsDebugText Begin(string header) => new AdsDebugText().Header(header);

    /// <summary>
    /// LevelThresholdForInter is set against the player's level and VudoOfferMaxTimer against the
    /// offer timer; the other rows compare the time since the last ad, or the idle time.
    /// </summary>
    static AdsDebugText Thresholds(AdsDebugText text) => text
        .Threshold("IdleTimerThreshold", Setup.IdleTimerThreshold, Idle)
        .Threshold("ForcedInLevelInterstitialThreshold", Setup.ForcedInLevelInterstitialThreshold, Passed)
        .Threshold("InLevelInterstitialThreshold", Setup.InLevelInterstitialThreshold, Passed)
        .Threshold("LevelCompleteInterstitialThreshold", Setup.GetEffectiveLevelCompleteInterstitialThreshold(), Passed)
        .Threshold("SettingsMenuTimerThreshold", Setup.SettingsMenuTimerThreshold, Passed)
        .Threshold("NMMTimerThreshold", Setup.NMMTimerThreshold, Passed)
        .Threshold("CalendarTimerThreshold", CalendarThreshold, Passed, isGate: true)
        .Threshold("LevelThresholdForInter", Setup.LevelThresholdForInter, CampaignInputs.CurrentLevel)
        .Threshold("VudoOfferMaxTimer", Setup.VudoOfferMaxTimer, VudoOfferController.Instance?.GetVudoOfferTimer() ?? -1, isGate: true);

    /// <summary>
    /// Without a controller the pattern rows say False, while the rows that use ?. pass null.
    /// </summary>
    static AdsDebugText InterstitialRuntime(AdsDebugText text) => text
        .Value("InterType", Controller?.InterType)
        .Value("InterLocation", Controller?.InterLocation)
        .Value("IsInterstitialAdReady", Controller is { IsInterstitialAdReady: true })
        .Value("IsIntersInLevelEnabled", Controller is { IsIntersInLevelEnabled: true })
        .Value("IsLevelTimerRunning", Controller is { State.IsLevelTimerRunning: true })
        .Seconds("TimeSinceLevelStart", Controller?.State.TimeSinceLevelStart)
        .Seconds("LevelStartIntersDelaySeconds", AdsController.LevelStartIntersDelaySeconds)
        .Value("ShowedInterstitialCount", Controller?.State.ShowedInterstitialCount)
        .Value("InterCount", Controller?.InterCount)
        .Seconds("RetryTimerAfterFailedToShow", Controller?.State.RetryTimerAfterFailedToShow)
        .Seconds("ShowAdbreakTimer", Controller?.State.ShowAdbreakTimer)
        .Seconds("GameIdleTimer", Idle)
        .Seconds("PassedTimeAfterLastAdShow", Passed);

    /// <summary>
    /// MainScreen has no threshold of its own here and repeats the one for Settings.
    /// </summary>
    static AdsDebugText RestartAndCalendar(AdsDebugText text) => text
        .Value("LastRestartLocation", GlobalVariables.RestartLocation)
        .Seconds("PassedTimeAfterLastAdShow", Passed)
        .Gate("Settings", Setup.SettingsMenuTimerThreshold, Passed)
        .Gate("NoMoreMoves", Setup.NMMTimerThreshold, Passed)
        .Gate("MainScreen", Setup.SettingsMenuTimerThreshold, Passed)
        .Gate("Calendar", CalendarThreshold, Passed);

    /// <summary>
    /// IsBannerGatePassed asks AdsDisplayPolicy itself, so it shows the real decision and not one
    /// worked out from the rows above it.
    /// </summary>
    static AdsDebugText Banner(AdsDebugText text) => text
        .Value("IsBannerActive", Setup.IsBannerActive)
        .Value("BannerActivationLevel", Setup.BannerActivationLevel)
        .Value("CurrentLevel", CampaignInputs.CurrentLevel)
        .Value("IsBannerGatePassed", AdsDisplayPolicy.CanShowBanner())
        .Value("LastBannerNetwork", Controller?.LastBannerNetwork);

    /// <summary>
    /// The spin has no row here, and a cap whose component is absent passes null for both numbers.
    /// </summary>
    static AdsDebugText Caps(AdsDebugText text)
    {
        (string Name, RVCapControllerBase? Cap)[] caps =
        [
            ("FreeMove", RVCapControllerForFreeMove.Instance), ("Hammer", RVCapControllerForHammer.Instance),
            ("Shuffle", RVCapControllerForShuffle.Instance), ("Reverse", RVCapControllerForReverse.Instance),
            ("Undo", RVCapControllerForUndo.Instance), ("Revive", RVCapControllerForRevive.Instance),
            ("Rent", RVCapControllerForRent.Instance), ("Heart", RVCapControllerForHeart.Instance),
            ("LevelComplete", RVCapControllerForLevelCompleteReward.Instance), ("VudoOffer", RVCapControllerForVudoOffer.Instance),
        ];
        // The result of Usage is dropped, which relies on AdsDebugText being changed in place.
        foreach (var (name, cap) in caps)
            text.Usage(name, cap?.GetUsedCount(), cap?.GetMaxCharges());

        // This row's cap comes from LiveOrDefault, whereas the rows above and TryConsume use the
        // live setup; before one arrives they can differ.
        return text
            .Usage("TotalBooster", RVCapTotalBoosterUsageController.GetUsedCount(), Setup.RVCapRemoteData?.TotalBoosterCap)
            .Value("LevelRewardMultiplier", Setup.GetEffectiveLevelRewardMultiplier());
    }

    static AdsDebugText ReviveGate(AdsDebugText text)
    {
        text.Blank().Header("Revive Gate Runtime");
        // Without player data GetDebugState isn't called, and a single row with a null reason
        // takes the place of the gate's rows.
        if (GlobalVariables.GameData?.Player is null)
            return text.Value("ReviveGateReason", null);

        var gate = ReviveWithAttempt.GetDebugState();
        return text
            .Value("ReviveAfterFailEnabled", gate.IsEnabled)
            .Value("ReviveAfterFailCount", gate.Thresholds)
            .Value("MatchedThreshold", gate.MatchedThreshold)
            .Value("CurrentLevel", gate.CurrentLevel)
            .Value("CurrentAttempt", gate.CurrentAttempt)
            .Value("TargetAttempt", gate.RequiredAttempt)
            .Value("CanShowRevive", gate.CanShowRevive)
            .Value("ReviveGateReason", gate.Reason);
    }

    static AdsDebugText Campaign(AdsDebugText text)
    {
        // An absent observer gives a state whose LastReason row says campaign_state_unresolved, so
        // the tab still fills.
        var state = CampaignAdSetRuntimeObserver.Instance?.RuntimeDebugState ?? new CampaignRuntimeDebugState { Reason = "campaign_state_unresolved" };
        // Inputs recorded in the state are preferred, as they belong with the matched rule shown
        // below; with a negative LevelB they are resolved now instead.
        var inputs = state.LevelB >= 0 ? new(state.CampaignSegment, state.PlayMinutesA, state.LevelB, state.IAPState) : CampaignInputs.Resolve();
        // With no player the purchase count shows as 0 and both origin flags as False; a negative
        // count also shows as 0.
        var player = GlobalVariables.GameData?.Player;
        // First takes the earliest key that isn't blank and would throw if there were none, so
        // AdSetKeys.Mid comes last as the fallback: null, null, Mid gives Mid.
        string?[] setKeys = [GlobalVariables.RemoteConfigRecord?.RuntimeAppliedAdSetKey, state.AppliedSetKey, AdSetKeys.Mid];
        return text
            .Value("CampaignSegment", inputs.Segment)
            .Value("RuleGroupSource", state.RuleGroupSource)
            .Value("RuleGroupKey", state.RuleGroupKey)
            .Value("ResolutionSource", state.ResolutionSource)
            .Value("AppliedSetKey", setKeys.First(static key => !string.IsNullOrWhiteSpace(key)))
            .Value("IAP_Count", Math.Max(0, player?.IAP_Count ?? 0))
            .Value("HasIapOriginState", player is { HasIapOriginState: true })
            .Value("IapOriginIsRv", player is { IapOriginIsRv: true })
            .Value("IAPState", inputs.IAPState)
            .Value("CurrentSetIsRVBased", CurrentAdSetRvClassificationResolver.IsRvBased)
            .Value("A (PlayMinutes)", inputs.PlayMinutesA)
            .Value("B (Level)", inputs.LevelB)
            .Value("MatchedRuleIndex", state.MatchedRuleIndex)
            .Value("MatchedMode", state.MatchedMode)
            .Value("RuleIAPState", state.MatchedRuleIAPState)
            .Value("LastReason", state.Reason);
    }

    /// <summary>
    /// The NoInternet rows read Live and not Setup, so without a live setup they pass null instead
    /// of a default. CloudAlwaysGiveDefaults counts as 1, and so True, until a value is saved.
    /// </summary>
    static AdsDebugText Advanced(AdsDebugText text) => text
        .Header("No Internet Blocking")
        .Value("AppliedSetKey", AdSetKeys.Tracked(GlobalVariables.RemoteConfigRecord))
        .Value("NoInternetBlockingEnabled", AdsSetupRemote.Live?.NoInternetBlockingEnabled)
        .Value("NoInternetBlockingLevelThreshold", AdsSetupRemote.Live?.NoInternetBlockingLevelThreshold)
        .Value("NoInternetBlockingPlayMinutesThreshold", AdsSetupRemote.Live?.NoInternetBlockingPlayMinutesThreshold)
        .Blank()
        .Value("LastInterNetwork", Controller?.LastInterNetwork)
        .Value("LastRewardedNetwork", Controller?.LastRewardedNetwork)
        .Value("LastBannerNetwork", Controller?.LastBannerNetwork)
        .Value("InterstitialBlockForDebug", Controller is { InterstitialBlockForDebug: true })
        .Value("IsRestartEndOfTheInterstitial", Controller is { IsRestartEndOfTheInterstitial: true })
        .Value("IsChallengeModeInterstitial", Controller is { IsChallengeModeInterstitial: true })
        .Value("CloudFirstFetchCompleted", Preferences.GetFlag("CloudFirstFetchComplete"))
        .Value("CloudAlwaysGiveDefaults", Preferences.GetInt("CloudAlwaysGiveDefaults", 1) == 1);
}
