/*
 * Ends a level or a table by driving the game's own progress code. OnClickLevelCompleteButton
 * takes the next checkpoint's coin as opened, lets SyncTargets advance through the targets it
 * reaches, completes the level, and finishes the table only if the last target was among them.
 * GoToNextTable instead asks for the coins up to the last target and then advances the targets
 * they reach. Both rely on OnSetNextTarget to move the targets on.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Cheats that end the level or the table.</summary>
partial class GameHackController
{
    const float TableEndDelaySeconds = 0.25f;

    static TargetSystem? Targets => TargetController.Instance?.GetAttachedTargetSystem();

    /// <summary>Wins the level as if its goal coin had just been made.</summary>
    public void OnClickLevelCompleteButton()
    {
        if (!IsPlaying || LevelUpPointsController.Instance is not { } checkpoints)
            return;

        if (checkpoints.GetRealLevelUpPoint(GetSetPlayerDataValues.GetLastReachedCheckPointRealStageIndex()) is not { } goal)
        {
            DeveloperLog.Failed("[GameHack] Next real checkpoint not found.");
            return;
        }

        GameDataContainer.Instance.EnsureVudoInfosForProgress(goal.VudoNumber);
        Level.SetLastOpenedVudoNumber(goal.VudoNumber);
        // SyncTargets stops at the last target and only reports it, so that the level is completed
        // before the table.
        var isTableEnd = SyncTargets(goal.VudoNumber);
        checkpoints.CompleteLevelForDevelopers();
        if (isTableEnd)
            CompleteLastTarget(Targets!);
    }

    /// <summary>Opens the no-more-moves panel, whatever moves are left.</summary>
    public static void OnClickLevelFailButton()
    {
        if (IsPlaying)
            NoMoreMovesController.Fail();
    }

    public static void GoToNextTable()
    {
        if (!IsPlaying || Targets is not { } targets)
            return;

        // An index is one below its coin's number: with 5 as the last opened number and a last
        // target of 8, indexes 5, 6 and 7 stand for coins 6, 7 and 8.
        for (var index = Level.LastOpenedVudoNumber; index < targets.GetLastTarget().targetNumberValue; index++)
            GameDataContainer.Instance.GetVudoByEnum(index);

        // Only ever raises the count; a higher one stays.
        GlobalVariables.ReachedCheckPointCountInLevel =
            Math.Max(GlobalVariables.ReachedCheckPointCountInLevel, GlobalVariables.RemoteConfigRecord.ForceToMainMenuInEveryCheckPoint);
        // Loops over a copy, as advancing may change the list itself.
        foreach (var target in targets.GetTargets().ToList())
        {
            if (!target.isTargetReached && target.targetNumberValue <= Level.LastOpenedVudoNumber)
                TargetController.Instance?.OnSetNextTarget?.Invoke(true);
        }
    }

    /// <summary>Advances past the targets that the coin reaches. Returns true if it reaches the table's last one.</summary>
    static bool SyncTargets(int coin)
    {
        var targets = Targets?.GetTargets() ?? [];
        // Bounds the loop, as a target that needs several items may take several calls: needs of
        // 1, 0 and 3 allow 1 + 1 + 3 = 5 rounds, and the sixth gives up.
        var guard = targets.Sum(static target => Math.Max(1, target.requiredItemCountForTargetReach));
        while (Level.CurrentTargetIndex < targets.Count)
        {
            if (guard-- == 0)
            {
                DeveloperLog.Failed("[GameHack] Target sync stopped by guard.");
                return false;
            }

            var index = Level.CurrentTargetIndex;
            if (Level.CurrentTarget is not { } current || coin < current.targetNumberValue)
                return false;

            if (index == targets.Count - 1)
                return true;

            TargetController.Instance?.OnSetNextTarget?.Invoke(true);
            // An unchanged index is fine while the target still counts its items. Once it is
            // reached and the index still stands, more calls wouldn't help.
            if (Level.CurrentTargetIndex == index && current.isTargetReached)
                return false;
        }

        return false;
    }

    void CompleteLastTarget(TargetSystem targets)
    {
        var current = Level.CurrentTarget!;
        // Tries at least once even if no items are required, and stops early when the target is
        // reached.
        for (var left = Math.Max(1, current.requiredItemCountForTargetReach); left > 0 && !current.isTargetReached; left--)
            current.IncreaseTargetCounter();

        if (!current.isTargetReached)
        {
            DeveloperLog.Failed("[GameHack] Last target could not be completed.");
            return;
        }

        // Marked before the list below is copied, so that the level data holds the last target as
        // reached.
        targets.GetLastTarget().SetIsTargetReached(true);
        Level.TargetList =
            [.. targets.GetTargets().Select(static target => new Target(target.targetNumberValue, target.isTargetReached, target.requiredItemCountForTargetReach))];
        TargetController.Instance?.GetAttachedTargetUISystem()?.SetTargetValues(calledFromLoad: false, delayTime: 0);
        Tweens.Later(this, TableEndDelaySeconds, static () => GamePlayManager.Instance?.OnLastTargetCompleted?.Invoke());
    }
}
