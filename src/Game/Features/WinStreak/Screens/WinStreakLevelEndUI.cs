/*
 * Shows up to three gift steps with bars between them. InitializeAtState throws the old stages
 * away and builds new ones for a given win count, starting at the record that CalculateWindowStart
 * picks. On a completed level, PlayWinAnimation builds them for one win less, fills the bars and
 * then plays the reached step; in other states the saved count is shown at once. A change of the
 * reward profile rebuilds everything for the saved count.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>
/// Three gift steps around the win count, spread over its object's width. On a completed level it starts one win back and replays
/// that win.
/// </summary>
public sealed class WinStreakLevelEndUI : Component
{
    const int StageCount = 3;
    const float StartDelaySeconds = 1;
    const float BarFillSeconds = 0.6f;
    const float ChestDelaySeconds = 0.3f;

    readonly List<WinStreakStageUI> stages = [];

    /// <summary>Called with the count that the bar shows.</summary>
    public Action<int>? CountShown { get; set; }

    public IEnumerable<int> ShownSteps => stages.Select(static stage => stage.DisplayLevel);

    static WinStreakManager Manager => WinStreakManager.Instance!;
    static int WinCount => SaveLoadController.Instance!.GetWinCount();

    /// <summary>The first record shown: the last one reached, or near the top the third from the end. -1 is the floor below all records.</summary>
    public static int CalculateWindowStart(List<GiftData> gifts, int winCount)
    {
        // With gifts at 5, 10, 20, 30 and 50: 12 wins give index 1 and show 10, 20, 30. 3 wins
        // give -1 and show the floor, 5 and 10. 35 wins have only the last gift ahead, so the
        // window stays at index 2 with 20, 30, 50.
        var next = gifts.FindIndex(gift => gift.GiftLevelIndex > winCount);
        return next >= 0 && next < gifts.Count - 1 ? next - 1 : Math.Max(-1, gifts.Count - StageCount);
    }

    public void Initialize() => InitializeAtState(WinCount);

    public void InitializeAtState(int winCount)
    {
        stages.ForEach(static stage => stage.Object.Destroy());
        stages.Clear();
        var gifts = Manager.CurrentWinStrikeLevel.GiftList;
        var start = CalculateWindowStart(gifts, winCount);
        // Three stages have two gaps between them, so a width of 800 gives 400 each.
        var spacing = Object.Transform.Width / (StageCount - 1);
        for (var index = start; index < Math.Min(gifts.Count, start + StageCount); index++)
        {
            // The last stage of the window gets 0 as its end, as no further step is shown after
            // it.
            var (step, end) = (StepAt(index), index == start + StageCount - 1 ? 0 : StepAt(index + 1));
            var stage = Object.AddChild($"Step {step}").At(stages.Count * spacing, 0, 0, 0).Add<WinStreakStageUI>();
            (stage.BarLength, stage.IsNext) = (spacing, StepAt(index - 1) <= winCount);
            stage.InitializeStageWithDisplay(step, end, gifts.ElementAtOrDefault(index)?.IsCheckpoint == true, index + 1, winCount);
            stages.Add(stage);
        }

        CountShown?.Invoke(winCount);

        // An index below or beyond the list gives 0, which makes the floor at -1 count as step 0.
        int StepAt(int index) => gifts.ElementAtOrDefault(index)?.GiftLevelIndex ?? 0;
    }

    protected override void WhenActive()
    {
        Manager.RewardProfileChanged += Initialize;
        if (GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_COMPLETE) == true)
            StartSequence(PlayWinAnimation(Math.Max(0, WinCount - 1), WinCount));
        else
            Initialize();
    }

    protected override void WhenInactive() => WinStreakManager.Instance?.RewardProfileChanged -= Initialize;

    IEnumerator<Wait> PlayWinAnimation(int previous, int wins)
    {
        // The window is chosen for the old count and stays during the fill, so the stages don't
        // jump when a gift is reached.
        InitializeAtState(previous);
        yield return Wait.Unscaled(StartDelaySeconds);
        CountShown?.Invoke(wins);
        stages.ForEach(stage => stage.AnimateProgressBarFromPrevious(previous, wins, delay: 0, BarFillSeconds));
        yield return Wait.Unscaled(BarFillSeconds);
        // Most of the work ends here for a win that isn't on a shown gift step: the bars have
        // moved, and there is no chest to play.
        if (stages.Find(stage => stage.DisplayLevel == wins) is not { } milestone)
            yield break;

        milestone.PlayIconCompletionAnimation();
        yield return Wait.Unscaled(ChestDelaySeconds);
        // The stages may have been rebuilt during the wait, which destroys this one, so it is
        // checked again before use.
        if (Manager.CanGiveReward(wins) && milestone.Exists())
            milestone.PlayStepAnimation();
    }
}
