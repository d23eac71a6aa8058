namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>One gift step and the bar from it to the next step. The ladder and the level-end bar give it different looks.</summary>
public abstract class LevelRow : Component
{
    const float BarFillSeconds = 0.8f;
    const Ease BarFillEase = Ease.OutQuad;

    Tween? barFill;

    /// <summary>The step.</summary>
    public int DisplayLevel { get; private set; }

    /// <summary>The next step, at which the bar is full; not above <see cref="DisplayLevel"/> if there is no bar.</summary>
    public int EndLevel { get; private set; }

    public bool IsCheckpoint { get; private set; }

    /// <summary>The position of the step's record in the table, from 1. It picks the chest.</summary>
    public int StepIndex { get; private set; }

    public bool IsGiftClaimed => SaveLoadController.Instance!.IsGiftClaimed(DisplayLevel);

    protected bool HasBar => EndLevel > DisplayLevel;
    protected bool HasGifts => WinStreakManager.Instance!.GetGiftDataByLevelIndex(DisplayLevel) is { GiftList.Count: > 0 };
    protected ChestTier Tier => GiftBoxManager.GetChestTier(StepIndex);

    /// <summary>Builds the row; call it once.</summary>
    public void InitializeStageWithDisplay(int displayLevel, int barEndLevel, bool isCheckpoint, int stepIndex, int winCount)
    {
        (DisplayLevel, EndLevel, IsCheckpoint, StepIndex) = (displayLevel, barEndLevel, isCheckpoint, stepIndex);
        BuildStep();
        UpdateVisuals(winCount);
        SetProgressBarToWinCount(winCount);
    }

    /// <summary>From 0 on the step to 1 on the next.</summary>
    public float CalculateStageProgress(int winCount) => HasBar ? Math.Clamp((float)(winCount - DisplayLevel) / (EndLevel - DisplayLevel), 0, 1) : 0;

    public void SetProgressBarToWinCount(int winCount)
    {
        barFill?.Kill();
        ShowProgress(CalculateStageProgress(winCount));
    }

    /// <summary>Fills the bar from one win count to another. Returns the seconds it takes, or 0 if the bar doesn't move.</summary>
    public float AnimateProgressBarFromPrevious(int previousWinCount, int winCount, float delay, float seconds = BarFillSeconds)
    {
        SetProgressBarToWinCount(previousWinCount);
        var (from, to) = (CalculateStageProgress(previousWinCount), CalculateStageProgress(winCount));
        if (from == to)
            return 0;

        barFill = Tweens.Value(this, from, to, seconds, ShowProgress).With(BarFillEase).After(delay).UntilHidden();
        AudioEnum.WinStreakBarIncrease.Raise(new LiveOpsProgressionBarAudioEventData(seconds, delay, BarFillEase));
        return seconds;
    }

    /// <summary>Opens the chest.</summary>
    public void PlayStepAnimation()
    {
        AudioEnum.WinStreakRising.Raise();
        OpenChest();
    }

    /// <summary>Shows the step as reached or not, and its chest as claimed or not.</summary>
    public abstract void UpdateVisuals(int winCount);

    protected abstract void BuildStep();

    protected abstract void ShowProgress(float progress);

    protected abstract void OpenChest();
}
