using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>The player's run on the current stage.</summary>
public sealed class AncientAdventureProgress(AncientAdventureSaveManager save)
{
    public int CurrentStageIndex => Data.CurrentStageIndex;

    public int CurrentStreakCount => Data.CurrentStreakCount;

    /// <summary>The streak that the player was last shown.</summary>
    public int LastSeenStreak => Data.LastSeenStreak;

    public int TargetStreakCount => AncientAdventureSetup.Current.GetTarget(CurrentStageIndex);

    public bool IsCurrentStageComplete => save.CanUseCatalog && CurrentStreakCount >= TargetStreakCount;

    public bool IsCurrentStageRewardClaimed => Data.StageRewardsClaimed.ElementAtOrDefault(CurrentStageIndex);

    AncientAdventureSaveData Data => save.CurrentData;

    AncientAdventureProgressPayload Payload => new(CurrentStageIndex, CurrentStreakCount, TargetStreakCount);

    /// <summary>Further wins on a stage that is won count, but don't win it again.</summary>
    public void OnLevelComplete()
    {
        if (!save.CanUseCatalog || Data.IsEventCompleted)
            return;

        Data.CurrentStreakCount++;
        save.SaveData();
        AncientAdventureEventTypes.OnStageProgressUpdated.Raise(Payload);
        if (CurrentStreakCount == TargetStreakCount)
            AncientAdventureEventTypes.OnStageCompleted.Raise(CurrentStageIndex);
    }

    /// <summary>A stage that is won can't be lost any more.</summary>
    public void OnLevelFail()
    {
        if (!save.CanUseCatalog || Data.IsEventCompleted || CurrentStreakCount == 0 || IsCurrentStageComplete)
            return;

        Data.CurrentStreakCount = 0;
        save.SaveData();
        AncientAdventureEventTypes.OnStageReset.Raise(Payload);
    }

    public void MarkProgressSeen()
    {
        if (!save.CanUseCatalog || LastSeenStreak == CurrentStreakCount)
            return;

        Data.LastSeenStreak = CurrentStreakCount;
        save.SaveData();
    }
}

public sealed record AncientAdventureProgressPayload(int StageIndex, int CurrentStreak, int TargetStreak);
