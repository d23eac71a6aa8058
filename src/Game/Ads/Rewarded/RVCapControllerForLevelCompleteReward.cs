namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts how often the player has multiplied the reward of a level today.</summary>
public sealed class RVCapControllerForLevelCompleteReward : Component
{
    const string UsedCountKey = "RVCap_LevelCompleteReward_UsedCount";

    public static RVCapControllerForLevelCompleteReward? Instance => The<RVCapControllerForLevelCompleteReward>();

    /// <summary>That was all for today.</summary>
    public bool IsEmpty() => Preferences.GetInt(UsedCountKey) >= GlobalVariables.RemoteConfigRecord.AdsSetupRemote.RVCapRemoteData.RVCapLComplete;

    public void ClaimReward()
    {
        if (!IsEmpty())
            Save(Preferences.GetInt(UsedCountKey) + 1);
    }

    protected override void WhenActive() => GameEventManager.Instance?.Subscribe(EventTypes.NewDay, BeginAnew);

    protected override void WhenInactive() => GameEventManager.Instance?.UnSubscribe(EventTypes.NewDay, BeginAnew);

    static void BeginAnew(object? parameter) => Save(0);

    static void Save(int usedCount)
    {
        Preferences.SetInt(UsedCountKey, usedCount);
        Preferences.Flush();
    }
}
