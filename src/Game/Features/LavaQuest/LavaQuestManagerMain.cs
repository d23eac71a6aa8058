namespace Quenmarsh.Vellacor.Endless;

/// <summary>The lava quest. It never runs yet.</summary>
[StandIn("lava quest")]
public sealed class LavaQuestManagerMain : Component
{
    public static LavaQuestManagerMain? Instance => The<LavaQuestManagerMain>();

    /// <summary>The player is in a quest.</summary>
    public bool IsLiveOpsActive() => false;

    public bool IsLavaQuestOpened() => GetSetPlayerDataValues.GetCheckPointRealStage() >= GlobalVariables.RemoteConfigRecord.LavaQuestRemote.StartLevel;

    public void ForceOfferFromDevelopmentSettings(LavaQuestThemeTypes theme) =>
        DeveloperLog.Skipped($"Quest force offer skipped. The {theme} quest has no popup yet.");
}

public enum LavaQuestThemeTypes { LAVA, SKY, FOREST }
