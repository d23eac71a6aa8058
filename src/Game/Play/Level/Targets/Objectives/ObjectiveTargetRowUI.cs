/*
 * Holds the state of one goal row and decides when its look changes, while subclasses draw the
 * count and build the tweens. SetGoal starts a goal, SetProgress moves its count, PlayCompletion
 * ends it and Clear empties the row. While the completion is alive, progress is ignored. Stop ends
 * the running tweens and sets ShownCount to None, which makes the next SetProgress show its count
 * without a reaction.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>One goal of the objective view: its coin, its count and its completion.</summary>
public abstract class ObjectiveTargetRowUI : Component
{
    const int None = -1;

    (int Cycle, ObjectiveRole Role) presented = (None, default);
    Tween? completion;

    /// <summary>Set it before <see cref="SetGoal"/>.</summary>
    public ObjectiveRole Role { get; set; }

    public bool IsPlayingCompletion => completion is { IsAlive: true };

    public int ShownCount { get; private set; } = None;

    /// <summary>The sentence above the count.</summary>
    public Label CaptionLabel { get; protected set; } = null!;

    protected int VudoNumber { get; private set; } = None;

    protected int RequiredCount { get; private set; } = 1;

    /// <summary>The running appearance or count reaction.</summary>
    protected Tween? Motion { get; set; }

    protected Phrase Caption =>
        Role == ObjectiveRole.Helping ? Texts.Get("Objective_MergeFormat", RequiredCount)
        : Role == ObjectiveRole.Main ? Texts.Get("Objective_GetFormat", RequiredCount)
        : RequiredCount == 1 ? Texts.Get("Objective_MakeOne")
        : Texts.Get("Objective_CollectFormat", RequiredCount);

    /// <summary>True while a finished row still shows its tick.</summary>
    protected virtual bool ShowsTick => false;

    /// <summary>Where flying coins land.</summary>
    public abstract IPlaced GetVudoImageTransform();

    public void SetGoal(int vudoNumber, int requiredCount, DDA_LevelDifficultyType difficulty, int objectiveCycleId)
    {
        // Keeps the upper bound of Math.Clamp in SetProgress from dropping below zero, where it
        // would throw.
        requiredCount = Math.Max(1, requiredCount);
        var isPresented = (presented, VudoNumber, RequiredCount) == ((objectiveCycleId, Role), vudoNumber, requiredCount);
        // The same goal in the same cycle keeps its look and count; a hidden, finishing or ticked
        // row is set up anew.
        if (isPresented && Object.IsActive && !IsPlayingCompletion && !ShowsTick)
            return;

        // Read before Stop, since ResetLook may remove the tick.
        var hadTick = ShowsTick;
        Stop();
        (VudoNumber, RequiredCount) = (vudoNumber, requiredCount);
        ShowGoal(difficulty);
        Object.SetActive(true);
        if (!Object.IsActive)
            return;

        presented = (objectiveCycleId, Role);
        Motion = Appear(hadTick);
    }

    public void SetProgress(int count, bool playFeedback)
    {
        if (IsPlayingCompletion)
            return;

        var previous = ShownCount;
        ShownCount = Math.Clamp(count, 0, RequiredCount);
        // A fall reacts even without playFeedback, a rise only with it. With RequiredCount 3 and 1
        // shown, a count of 5 becomes 3 and leads to React(true) if feedback is wanted, while 0
        // leads to React(false). React has to show the count itself, as that path skips ShowCount.
        if (previous == None || ShownCount == previous || (ShownCount > previous && !playFeedback))
        {
            ShowCount();
            return;
        }

        Motion?.Kill(complete: true);
        Motion = React(hasRisen: ShownCount > previous);
    }

    public void PlayCompletion(Action onFinished)
    {
        if (IsPlayingCompletion)
            return;

        Motion?.Kill(complete: true);
        ShowCount();
        completion = Complete().OnComplete(() =>
        {
            // Cleared first, so that IsPlayingCompletion is already false when onFinished looks at
            // the rows.
            completion = null;
            WhenCompleted();
            onFinished();
        });
    }

    /// <summary>
    /// Forgets the goal as well, so the same one is presented anew next time.
    /// </summary>
    public void Clear()
    {
        Stop();
        (VudoNumber, presented) = (None, (None, default));
        Object.SetActive(false);
    }

    protected abstract void ShowGoal(DDA_LevelDifficultyType difficulty);

    protected abstract void ShowCount();

    protected abstract void ResetLook();

    protected abstract Tween Appear(bool hadTick);

    protected abstract Tween React(bool hasRisen);

    protected abstract Tween Complete();

    protected virtual void WhenCompleted() { }

    void Stop()
    {
        Motion?.Kill();
        completion?.Kill();
        ShownCount = None;
        ResetLook();
    }
}

/// <summary>Whether a row stands alone, or which of two it is.</summary>
public enum ObjectiveRole { Only, Main, Helping }
