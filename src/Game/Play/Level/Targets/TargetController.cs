/*
 * Counts coins for the current target and switches between the target displays. SetNextTarget,
 * also reachable through OnSetNextTarget, does the counting; when a target is reached, it either
 * moves on to the next and raises TARGET_REACHED or, at the last one, calls OnLastTargetCompleted.
 * The progress lives in the current level data, the targets in the attached system. Normal and
 * challenge displays are attached separately, and attaching either first hides them all.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Advances through the table's targets. The last one starts the table change.</summary>
public sealed class TargetController : Component
{
    TargetSystem? attachedTargetSystem;
    TargetSystem? attachedChallengeLevelTargetSystem;
    TargetUIControllerBase? attachedTargetUIController;
    TargetUIControllerBase? attachedChallengeTargetUIController;

    public static TargetController? Instance => The<TargetController>();

    /// <summary>Called after a new value was shown; the argument says whether its coin flew to the display.</summary>
    public Action<bool>? OnSetNextTarget { get; set; }

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static TargetUIControllerBase? Bar => TargetUIControllerNew.Instance;

    static TargetUIControllerBase? ChallengeDisplay => TargetUIControllerChallangeMode.Instance;

    public TargetSystem? GetAttachedTargetSystem() => attachedTargetSystem;

    public void SetAttachedTargetSystem(TargetSystem? system) => attachedTargetSystem = system;

    public TargetSystem? GetAttachedChallengeLevelTargetSystem() => attachedChallengeLevelTargetSystem;

    public void SetAttachedChallengeLevelTargetSystem(TargetSystem? system) => attachedChallengeLevelTargetSystem = system;

    public TargetUIControllerBase? GetAttachedTargetUISystem() => attachedTargetUIController;

    public TargetUIControllerBase? GetAttachedChallengeTargetUISystem() => attachedChallengeTargetUIController;

    /// <summary>The view of a variant; null for none, where the target bar is used.</summary>
    public TargetUIControllerObjective? GetObjectiveController(ObjectiveUIVariant variant) => GamePlayUIController.Instance?.GetObjectiveView(variant);

    /// <summary>During the newer tutorial the targets are always there.</summary>
    public bool IsTutorial2UIGateActive() => TutorialController.Instance is { HidesPage: true };

    /// <summary>Shows or hides the display for the current game mode.</summary>
    public void CheckAndSetCurrentTargetUISystem(bool activation)
    {
        // Outside challenges the objective view takes precedence; the bar serves when there is
        // none for the variant.
        if (GameStateManager.IsInChallenge)
            SetAttachedChallengeTargetUISystem(ChallengeDisplay, activation);
        else
            SetAttachedTargetUISystem(GetObjectiveController(TargetDisplayModeHelper.ObjectiveVariant) ?? Bar, activation);
    }

    /// <summary>
    /// Without activation, the display argument is ignored and the one attached earlier stays
    /// attached: it is hidden, or shown again if the tutorial needs the targets.
    /// </summary>
    public void SetAttachedTargetUISystem(TargetUIControllerBase? display, bool activation)
    {
        DisableTargetUIControllers();
        if (activation)
            attachedTargetUIController = display;

        attachedTargetUIController?.Object.SetActive(activation || IsTutorial2UIGateActive());
    }

    public void SetAttachedChallengeTargetUISystem(TargetUIControllerBase? display, bool activation)
    {
        DisableTargetUIControllers();
        if (activation)
            attachedChallengeTargetUIController = display;

        // Unlike the normal display, this one stays hidden during the newer tutorial, even with
        // activation.
        attachedChallengeTargetUIController?.Object.SetActive(activation && !IsTutorial2UIGateActive());
    }

    public void DisableTargetUIControllers()
    {
        // Covers both modes and both variants, since the display shown before may differ from the
        // one attached next.
        Bar?.Object.SetActive(false);
        ChallengeDisplay?.Object.SetActive(false);
        GetObjectiveController(ObjectiveUIVariant.Card)?.Object.SetActive(false);
        GetObjectiveController(ObjectiveUIVariant.Bar)?.Object.SetActive(false);
    }

    /// <summary>Counts one coin for the current target and advances when it is reached.</summary>
    public void SetNextTarget(bool hasUITargetReached)
    {
        // IncreaseTargetCounter changes the count, so it comes last and runs only when there are
        // targets and a current one.
        if (attachedTargetSystem is not { targets.Count: > 0 } system || Level.CurrentTarget is not { } current || !current.IncreaseTargetCounter())
            return;

        var last = system.GetLastTarget();
        // The comparison is by value, not by index. The last target leaves the index alone and
        // raises no TARGET_REACHED.
        if (current.targetNumberValue != last.targetNumberValue)
        {
            IncreaseCurrentTargetIndex();
            ChangeCurrentTargetValue();
            RaiseTargetReachEvent(hasUITargetReached);
            return;
        }

        last.SetIsTargetReached(true);
        Level.TargetList = CreateTargetListValues.SetMultipleTargetValue(system.targets);
        GamePlayManager.Instance?.OnLastTargetCompleted?.Invoke();
    }

    /// <summary>
    /// Needs an attached system and an index within its targets. The reached target is marked
    /// first, as the index points at the next one afterwards.
    /// </summary>
    public void IncreaseCurrentTargetIndex()
    {
        attachedTargetSystem!.targets[Level.CurrentTargetIndex].SetIsTargetReached(true);
        Level.TargetList = attachedTargetSystem.targets;
        Level.CurrentTargetIndex++;
    }

    /// <summary>
    /// Belongs after IncreaseCurrentTargetIndex; before it, this would fetch the target just
    /// reached.
    /// </summary>
    public void ChangeCurrentTargetValue() => Level.CurrentTarget = attachedTargetSystem!.GetCurrentTarget(Level.CurrentTargetIndex);

    /// <summary>
    /// The counters are read at the moment of the event. NewTarget is one above the last opened
    /// number, so 6 gives 7.
    /// </summary>
    public void RaiseTargetReachEvent(bool hasUITargetReached) => EventTypes.TARGET_REACHED.Raise(new TargetReachEventParameters(
            hasUITargetReached,
            GetSetPlayerDataValues.GetDealCount(),
            GetSetPlayerDataValues.GetMergeCount(),
            GetSetPlayerDataValues.GetComboCount(),
            GetSetPlayerDataValues.GetExtraVudoCount(),
            LevelEnd2xCount: 0,
            GetSetPlayerDataValues.GetVudoMovedCount(),
            GetSetPlayerDataValues.GetVudoWrongMoved(),
            NewTarget: Level.LastOpenedVudoNumber + 1,
            TargetDisplayModeHelper.CurrentMode));

    /// <summary>
    /// Replaces the delegate rather than adding to it, so a handler set before creation is dropped.
    /// </summary>
    protected override void WhenCreated() => OnSetNextTarget = SetNextTarget;
}
