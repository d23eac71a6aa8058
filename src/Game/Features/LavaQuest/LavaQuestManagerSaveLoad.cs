using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>Holds the player's quest, and writes it to the preferences with each change.</summary>
public sealed partial class LavaQuestManagerSaveLoad : Component
{
    public const string StoredKey = "LavaQuestJSON";

    readonly Stored<LavaQuestSave> stored = new(StoredKey, IsValid);

    public static LavaQuestManagerSaveLoad? Instance => The<LavaQuestManagerSaveLoad>();

    /// <summary>The running quest. Change it only through <see cref="Change"/>.</summary>
    public static LavaQuestSave Quest => Instance!.LavaQuestSave;

    public LavaQuestSave LavaQuestSave => stored.Value;

    /// <summary>Changes several values with one write.</summary>
    public void Change(Action<LavaQuestSave> change)
    {
        change(LavaQuestSave);
        if (!stored.TrySave())
            Log.Warning("The lava quest could not be saved; it goes out with the next flush");
    }

    /// <summary>Starts over with a new record. The proof of a held reward stays.</summary>
    public void ResetLiveOps()
    {
        stored.Value = new LavaQuestSave { LegacyRewardSourceJson = LavaQuestSave.LegacyRewardSourceJson, RewardPersistenceVersion = 1 };
        Change(static _ => { });
    }

    protected override void WhenCreated()
    {
        // Only a reward that is due can be from before rewards were written down as claims.
        if (!LavaQuestSave.HasReward)
            LavaQuestSave.RewardPersistenceVersion = 1;
    }

    static bool IsValid(LavaQuestSave quest) =>
        quest is { level: >= 0, totalUserCount: > 0, playersBefore: >= 0, missionID: >= 0, attempt: >= 0, currentStage: > 0, sequentialIndex: >= 0, stageAttempt: >= 0 }
        && quest is { LegacyRewardSourceJson: not null, eventEndTime: not null, eventCountdownTime: not null, eventDisableEndTime: not null }
        && quest is { cycleMode: not null, cycleDayType: not null, cycleDate: not null }
        && Enum.IsDefined(quest._lavaQuestState) && Enum.IsDefined(quest._lavaQuestThemeType);
}
