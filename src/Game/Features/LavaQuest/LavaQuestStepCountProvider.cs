namespace LavaQuest;

/// <summary>The mode of the run, and how many levels it takes. Both are fixed when the run starts.</summary>
public static class LavaQuestStepCountProvider
{
    public static bool IsStagedMode => Mode == LavaQuestMode.Staged;

    public static bool IsSequentialMode => Mode == LavaQuestMode.Sequential;

    static LavaQuestSave? Quest => LavaQuestManagerSaveLoad.Instance?.LavaQuestSave;

    static LavaQuestMode Mode =>
        Quest is { cycleMode: not "" } quest && (quest.started || quest.countdown) ? LavaQuestRemote.ParseMode(quest.cycleMode) : LavaQuestRemote.Live.GetMode();

    public static int Get()
    {
        if (Quest is { started: true, cycleStageStepCount: > 0 and var fixedCount })
            return fixedCount;

        var remote = LavaQuestRemote.Live;
        return Mode switch
        {
            LavaQuestMode.Staged => GetStepCountForStage(Quest?.currentStage ?? 1),
            LavaQuestMode.Sequential when remote.GetSequentialStepCounts() is { Count: > 0 } steps => steps[(Quest?.sequentialIndex ?? 0) % steps.Count],
            _ => remote.GetStepCount(),
        };
    }

    /// <param name="stage">From 1. Later stages than there are count as the last.</param>
    public static int GetStepCountForStage(int stage)
    {
        var steps = LavaQuestRemote.Live.GetStageStepCounts();
        if (steps.Count > 0)
            return steps[Math.Clamp(stage - 1, 0, steps.Count - 1)];

        Log.Warning($"LavaQuest: StageStepCounts empty — stage {stage}");
        return LavaQuestRemote.Live.GetStepCount();
    }

    /// <summary>1 for the shortest stage; equally long ones share a rank.</summary>
    public static int GetStageDifficultyRank(int stage)
    {
        var steps = LavaQuestRemote.Live.GetStageStepCounts();
        return steps.Count == 0 ? stage : 1 + steps.Count(count => count < GetStepCountForStage(stage));
    }
}
