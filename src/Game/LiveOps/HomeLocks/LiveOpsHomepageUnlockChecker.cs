namespace Quenmarsh.Vellacor.Endless;

/// <summary>Put on a feature's real home button: once that shows past the win streak's level, the feature's lock never shows again.</summary>
public sealed class LiveOpsHomepageUnlockChecker : Component
{
    /// <summary>One of the keys of <see cref="LiveOpsHomepageLockChecker"/>.</summary>
    public string Key { get; set; } = "";

    /// <summary>The win streak's lock ends by its level alone, so its preference is never cleared.</summary>
    protected override void WhenActive()
    {
        if (Key != LiveOpsHomepageLockChecker.WinStreakKey
            && GetSetPlayerDataValues.GetCheckPointRealStage() >= GlobalVariables.RemoteConfigRecord.WinStreakOfferLevelIndex)
            Preferences.SetInt(Key, 0);
    }
}
