/*
 * Connects the ads flow to game events and to the callbacks of AdsManager. While active it listens
 * for level and game state events, and the level timer is reset at both ends of game
 * initialization, running only from the second. The ad callbacks are attached at the start and
 * detached on destruction.
 */
namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Decides when interstitials show, and runs the game's rewarded requests one at a time.</summary>
public sealed partial class AdsController : Component
{
    public static AdsController? Instance => The<AdsController>();

    public string LastInterNetwork => AdsLoadedNetworkContext.InterstitialNetwork;

    public string LastRewardedNetwork => AdsLoadedNetworkContext.RewardedNetwork;

    public string LastBannerNetwork => AdsLoadedNetworkContext.BannerNetwork;

    protected override void WhenActive()
    {
        this.Listen(EventTypes.LEVELUP_PANEL_CLOSED, OnLevelUpPanelClosed);
        this.Listen(EventTypes.GAME_INITIALIZATION_START, () => State.ResetLevelTimer(isRunning: false));
        this.Listen(EventTypes.GAME_INITIALIZATION_END, () => State.ResetLevelTimer(isRunning: true));
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
    }

    protected override void WhenStarted()
    {
        // The debug block lasts for one session: a stored id from another session doesn't match,
        // and a block that is already set stays.
        InterstitialBlockForDebug |= Preferences.GetText(BlockedSessionKey) == SessionId;
        if (AdsManager.Instance is not { } ads)
            return;

        ads.OnInterstitialDismissed += InterstitialAdShowingComplete;
        ads.OnInterstitialDisplayFailed += OnAdsFailedToShow;
        ads.OnRewardedReceivedReward += OnGiveRewardedAdReward;
        ads.OnRewardedDismissed += OnRewardedAdDismissed;
        ads.OnRewardedDisplayFailed += OnRewardedAdDisplayFailed;
    }

    /// <summary>
    /// Stops a show that is still waiting, so it doesn't outlast the active component.
    /// </summary>
    protected override void WhenInactive() => pendingShow?.Kill();

    protected override void WhenDestroyed()
    {
        // AdsManager survives scene loads, so handlers left on it would keep calling this
        // destroyed component. The list must mirror the one in WhenStarted.
        if (AdsManager.Instance is not { } ads)
            return;

        ads.OnInterstitialDismissed -= InterstitialAdShowingComplete;
        ads.OnInterstitialDisplayFailed -= OnAdsFailedToShow;
        ads.OnRewardedReceivedReward -= OnGiveRewardedAdReward;
        ads.OnRewardedDismissed -= OnRewardedAdDismissed;
        ads.OnRewardedDisplayFailed -= OnRewardedAdDisplayFailed;
    }

    /// <summary>Puts back the coins that the player holds.</summary>
    static void RaiseCancelHoldEvent() => EventTypes.CANCEL_HOLD.Raise(new CancelHoldEventParameters(0));
}
