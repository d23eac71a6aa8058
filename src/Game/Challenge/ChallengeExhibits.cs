/*
 * Lists gallery exhibits that each open a real challenge level and, for some, push it into a
 * certain state. InLevel ties the steps together: ReadLevels reads the level list,
 * GameHackController opens the first level that fits, and the Continue coroutine waits for the
 * table before it runs the exhibit's own action. Those actions press buttons, show a screen, fail
 * the level or refill slots through FillSlots and ReachTarget.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The screens of challenge levels in the gallery.</summary>
public sealed class ChallengeExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        InLevel("challenge-clear", IsClearLevel),
        InLevel("challenge-target", static level => level is { TargetFeatureActive: true, TimeCounter: false }),
        InLevel("challenge-large", static level => level is { SlotCount: TableController.MostSlots, LevelHardness: LevelHardnessEnum.Boss, TimeCounter: false }),
        InLevel("challenge-time-limit", static level => level.TimeCounter),
        InLevel("challenge-timed", static level => level.TimeCounter, static _ => UIManager.Instance!.ChallengeModeTimeLimitUI!.OnClickContinueButton()),
        InLevel("challenge-quit", IsUntimed, static _ => ChallengeModeUI.Shown!.OnClickCloseChallengeLevelButton()),
        InLevel("challenge-out-of-moves", IsUntimed, static flow => flow.FailLevel(ChallengeLevelFailReason.MoveConsumed)),
        InLevel("challenge-out-of-time", static level => level.TimeCounter, static flow => flow.FailLevel(ChallengeLevelFailReason.TimeConsumed)),
        InLevel("challenge-complete", IsUntimed, static _ => UIManager.Instance!.ChallengeModeCompleteUI!.ChangeActivation(true)),
        InLevel("challenge-free-move", IsUntimed, static _ => The<FreeMoveTutorialChallenge>()!.ChangeActivation(true)),
        InLevel("challenge-clearing", IsClearLevel, static _ => FillSlots(clearsTable: false)),
        InLevel("challenge-cleared", IsClearLevel, static _ => FillSlots(clearsTable: true)),
        InLevel("challenge-target-reached", static level => level is { TargetFeatureActive: true, TimeCounter: false }, ReachTarget),
    ];

    static bool IsClearLevel(ChallengeLevelTablePropertiesScriptable level) => level is { ClearTable: true, TimeCounter: false };

    /// <summary>
    /// Timed levels begin behind the time limit screen, which challenge-timed has to click away, so
    /// the exhibits that aren't about time avoid them.
    /// </summary>
    static bool IsUntimed(ChallengeLevelTablePropertiesScriptable level) => !level.TimeCounter;

    /// <summary>Opens the first level that fits.</summary>
    /// <param name="then">Runs once its coins lie on the table.</param>
    static Exhibit InLevel(string name, Predicate<ChallengeLevelTablePropertiesScriptable> fits, Action<ChallengeModeGamePlayManager>? then = null) =>
        Exhibit.InGame(name, new PreparedSave(14, Gold: 500), () =>
        {
            var levels = ChallengeLevelsContainer.Instance!;
            GameHackController.OpenChallengeLevel(levels.GetPlayableOrderIndexes().Find(index => fits(levels.GetLevelByGivenOrderID(index))));
            var flow = ChallengeModeGamePlayManager.Instance!;
            flow.Run(Continue(flow, then));
        },
        prepare: ReadLevels);

    /// <summary>The calendar, from which a player comes, has read them already.</summary>
    static void ReadLevels() => ChallengeLevelsContainer.Instance!.GetSelectedList();

    static IEnumerator<Wait> Continue(ChallengeModeGamePlayManager flow, Action<ChallengeModeGamePlayManager>? then)
    {
        // Opened lasts until the coins lie on the table, and the actions work on that table.
        while (flow.CheckChallengeLevelState(ChallengeLevelStates.Opened))
            yield return Wait.NextFrame;

        // Exhibits that show the level just as it starts pass no action.
        then?.Invoke(flow);
    }

    /// <summary>Fills two slots, which are cleared then.</summary>
    /// <param name="clearsTable">Removes all other coins.</param>
    static void FillSlots(bool clearsTable)
    {
        // Coin indexes count from 0, so index 6 is the coin 7.
        const int Seven = 6;
        var slots = TableManager.ShownSlots!;
        // With 6 opened slots, clearsTable leaves 4 of them empty; without it those 4 keep their
        // coins, and only the first two are emptied for the new bundles.
        var opened = slots.GetAllOpenedSlots();
        foreach (var slot in clearsTable ? opened : opened.Take(2))
            slot.SlotOpened.DestroyAllAttachedCoins();

        // Each bundle fills every place of its slot with the same coin, which makes the slot
        // mergeable.
        foreach (var slot in opened.Take(2))
            SpawnManager.Instance!.SpawnBundle(slot, new() { vudoIndex = Seven, count = SlotPlan.Places }, VudoSpawnReason.ByCreatingLevel);

        // The coins have to be there first.
        Tweens.Later(slots, 0.5f, slots.RefreshMergeableSlots);
    }

    /// <summary>Merges a full slot of the coin below the target.</summary>
    static void ReachTarget(ChallengeModeGamePlayManager flow)
    {
        var slots = TableManager.ShownSlots!;
        var slot = slots.GetAllOpenedSlots()[0];
        // Only the first target counts here. For a target of 10 the bundle gets index 8, which is
        // the coin 9, and merging it makes a 10.
        var target = flow.GetCurrentChallengeLevel()!.TargetList[0].targetNumberValue;
        slot.SlotOpened.DestroyAllAttachedCoins();
        SpawnManager.Instance!.SpawnBundle(slot, new() { vudoIndex = target - 2, count = SlotPlan.Places }, VudoSpawnReason.ByCreatingLevel);
        // Has to come after the spawn and before the merge click, so that the full slot counts as
        // mergeable when the button is pressed.
        slots.RefreshMergeableSlots();
        GamePlayUIController.Instance!.OnClickMergeButton();
    }
}
