namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts how many films of a kind the player has watched today.</summary>
[StandIn("ads")]
public abstract class RVCapControllerBase : Component
{
    protected abstract string UsedCountKey { get; }

    protected abstract int MaxCount { get; }

    protected static RVCapRemoteData Caps => GlobalVariables.RemoteConfigRecord.AdsSetupRemote.RVCapRemoteData;

    /// <summary>That was all for today.</summary>
    public bool IsEmpty() => Preferences.GetInt(UsedCountKey) >= MaxCount;

    public void ClaimReward()
    {
        if (!IsEmpty())
            Save(Preferences.GetInt(UsedCountKey) + 1);
    }

    protected override void WhenActive() => this.Listen(EventTypes.NewDay, BeginAnew);

    void BeginAnew(object? parameter) => Save(0);

    void Save(int usedCount)
    {
        Preferences.SetInt(UsedCountKey, usedCount);
        Preferences.Flush();
    }
}
