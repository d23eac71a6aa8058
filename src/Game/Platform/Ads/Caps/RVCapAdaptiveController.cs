namespace Quenmarsh.Vellacor.Endless.RVCap;

/// <summary>Announces changes of the live ads setup, and resets the caps on a new day.</summary>
public sealed class RVCapAdaptiveController : Component
{
    AdsSetupRemote? lastSyncedAdsSetup;

    public static RVCapAdaptiveController? Instance => The<RVCapAdaptiveController>();

    /// <summary>Compares the live setup with the one seen last and announces what differs.</summary>
    public void CheckCanAdaptiveRVCaps()
    {
        if (AdsSetupRemote.Live is not { } live)
            return;

        var previous = lastSyncedAdsSetup;
        lastSyncedAdsSetup = live.Clone();
        if (!live.HasEquivalentAdSettings(previous))
            RVCapEventTypes.RVCAP_ADAPTED.Raise();

        if (!live.HasEquivalentBoosterAttemptSettings(previous))
            RVCapEventTypes.BOOSTER_RV_AVAILABILITY_CHANGED.Raise();
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.LEVEL_UP, OnLevelUp);
        this.Listen(EventTypes.NewDay, OnNewDay);
    }

    protected override void WhenStarted() => CheckCanAdaptiveRVCaps();

    void OnLevelUp(object? parameter)
    {
        if (parameter is LevelUpEParams { IsRealCheckPoint: true })
            CheckCanAdaptiveRVCaps();
    }

    static void OnNewDay()
    {
        RVCapTotalBoosterUsageController.ResetUsageForNewDayEvent();
        RVCapEventTypes.CHECK_USED_COUNT.Raise();
        RVCapEventTypes.BOOSTER_RV_AVAILABILITY_CHANGED.Raise();
    }
}
