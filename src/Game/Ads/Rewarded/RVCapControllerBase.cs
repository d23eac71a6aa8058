namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts the rewarded ads of one kind that were watched today.</summary>
[StandIn("ads")]
public abstract class RVCapControllerBase : Component
{
    protected abstract string UsedCountKey { get; }

    protected abstract int MaxCount { get; }

    protected static RVCapRemoteData Caps => GlobalVariables.RemoteConfigRecord.AdsSetupRemote.RVCapRemoteData;

    /// <summary>True if today's cap is reached.</summary>
    public bool IsEmpty() => Preferences.GetInt(UsedCountKey) >= MaxCount;

    public void ClaimReward()
    {
        if (!IsEmpty())
            Save(Preferences.GetInt(UsedCountKey) + 1);
    }

    protected override void WhenActive() => this.Listen(EventTypes.NewDay, ResetCount);

    void ResetCount() => Save(0);

    void Save(int usedCount)
    {
        Preferences.SetInt(UsedCountKey, usedCount);
        Preferences.Flush();
    }
}
