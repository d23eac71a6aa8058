/*
 * Keeps the served leaderboard switch apart from the tester's forced one and writes the winner
 * into the shared configuration record. This happens on activation, on each configuration load and
 * on each Override call, and the UI is refreshed only if the value changed. Deactivation
 * unsubscribes first and then writes the served value back.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Lets a tester override the leaderboard's remote switch. The served value comes back when the component is disabled.</summary>
public sealed class LeaderboardRemoteConfigTestOverride : Component
{
    bool? forcedValue;
    /// <summary>
    /// Taken from the record before the first write to it, because afterwards the record may hold
    /// the forced value.
    /// </summary>
    bool? cachedRemoteValue;

    /// <param name="isActive">Null follows the served value again.</param>
    public void Override(bool? isActive)
    {
        forcedValue = isActive;
        // Reading the record again here could mistake an earlier forced value for the served one.
        ApplyCurrentSetting(recapture: false);
    }

    public void RestoreCachedRemoteValue()
    {
        if (cachedRemoteValue is { } served && GlobalVariables.RemoteConfigRecord is { } record)
            Set(record, served);
    }

    protected override void WhenActive()
    {
        SplashSceneEventManager.Instance?.Subscribe(SplashSceneEventTypes.SetRemoteConfigData, OnRemoteConfigDataLoaded);
        ApplyCurrentSetting(recapture: false);
    }

    protected override void WhenInactive()
    {
        SplashSceneEventManager.Instance?.UnSubscribe(SplashSceneEventTypes.SetRemoteConfigData, OnRemoteConfigDataLoaded);
        // The forced value is kept, so it applies again on the next activation.
        RestoreCachedRemoteValue();
    }

    static void Set(RemoteConfigData record, bool isActive)
    {
        if (record.LeaderboardSetup.isLeaderBoardActive == isActive)
            return;

        record.LeaderboardSetup.isLeaderBoardActive = isActive;
        RefreshUi();
    }

    static void RefreshUi()
    {
        var footer = TheCreated<MainPageFooterUIController>();
        // Moves to the main menu if the page now open has just become unavailable.
        if (MainPageController.Instance is { } home && !MainPageFeatureGate.IsStateAvailable(home.MainPageState))
            footer?.OnClickFooterItem(MainPageStates.MainMenu);
        TheCreated<MainPageUIController>()?.RefreshRemoteFeatureAvailability();
        footer?.RefreshRemoteFeatureState();
    }

    /// <summary>
    /// A load brings a new served value, so the old capture is replaced before the override goes on
    /// top.
    /// </summary>
    void OnRemoteConfigDataLoaded(object? _) => ApplyCurrentSetting(recapture: true);

    void ApplyCurrentSetting(bool recapture)
    {
        if (GlobalVariables.RemoteConfigRecord is not { } record)
            return;

        if (recapture || cachedRemoteValue is null)
            cachedRemoteValue = record.LeaderboardSetup.isLeaderBoardActive;
        // With true served and false forced, the record gets false; Override(null) then brings
        // back true.
        Set(record, forcedValue ?? cachedRemoteValue.Value);
    }
}
