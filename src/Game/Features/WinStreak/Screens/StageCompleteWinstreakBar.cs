/*
 * Decides on activation whether the finished level gets a streak strip, and builds it.
 * GetStartLevel picks the window of nine wins, AddCard makes the strip with an empty line, and
 * WaitForDecorate adds the points in turn while the line fills up to the current win. Nothing is
 * shown in a challenge, when the adapter declines, or for a win count outside the ladder.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The row of points under a level's fireworks: the wins around this one, and the gifts on the way. They appear one by one.</summary>
public sealed class StageCompleteWinstreakBar : Component
{
    const int PointCount = 9;
    const float FillPerPoint = 0.1f;
    const float FillSeconds = 0.1f;
    const float StepDelaySeconds = 0.1f;
    const float CardWidth = 1000;
    const float BarWidth = 920;
    const float BarY = 206;

    SceneObject? card;

    /// <summary>The first win shown: the current one is centred, unless the ladder ends too soon.</summary>
    public static int GetStartLevel(int winCount, int levelCount, int points) =>
        Math.Max(1, winCount + points > levelCount ? levelCount - points + 1 : winCount - points / 2);

    protected override void WhenActive()
    {
        // Removed before the checks, so that an old card doesn't stay when this level shows none.
        card?.Destroy();
        if (GameStateManager.IsInChallenge || WinStreakEndlessAdapter.Instance is not { } streak || !streak.CanShowWinstreakForLevelEnd())
            return;

        var (wins, levelCount) = (streak.GetWinCount(), WinStreakManager.Instance!.CurrentWinStrikeLevel.LevelCount);
        // With 50 levels, 20 wins start at 16 and end at 24, with the current win in the middle.
        // 45 wins would run past the top and start at 42; 2 wins start at 1.
        if (wins >= 1 && wins <= levelCount)
            StartSequence(WaitForDecorate(GetStartLevel(wins, levelCount, PointCount), wins));
    }

    IEnumerator<Wait> WaitForDecorate(int startLevel, int winCount)
    {
        var fill = AddCard();
        for (var point = 1; point <= PointCount; point++)
        {
            var level = startLevel + point - 1;
            // Points beyond the current win leave the line where it is: with 20 wins in a window
            // from 16, it stops at point 5, half full.
            if (level <= winCount)
                fill.FillTo(point * FillPerPoint, FillSeconds);

            // Point 5 lands at 40 + 0.5 * 920 = 500, the middle of the card.
            card!.AddChild($"Win {level}").At((CardWidth - BarWidth) / 2 + point * FillPerPoint * BarWidth, BarY, 0, 0)
                .Add<StageCompleteWinstreakPoint>().Show(level, winCount);
            yield return StepDelaySeconds;
        }
    }

    Picture AddCard()
    {
        card = Kit.Picture(Object, new StripArt(CardWidth, 280, StreakColors.Ember, HeroX: CardWidth / 2)).CentredAt(Screen.Width / 2, 1560);
        Kit.Ribbon(card, Texts.Get("WinStreak_Title"), StreakColors.Flame, width: 420, height: 88).CentredAt(CardWidth / 2, -6).Title.Case = LetterCase.Upper;
        var line = Kit.Picture(card, new LineArt(20, StreakColors.Ember.Dark(0.58f))).At((CardWidth - BarWidth) / 2, BarY - 10, BarWidth, 20);
        var fill = Kit.Picture(line, new LineArt(20, Palette.Gold)).At(0, 0, BarWidth, 20);
        (fill.FillFrom, fill.FillAmount) = (FillFrom.Left, 0);
        return fill;
    }
}
