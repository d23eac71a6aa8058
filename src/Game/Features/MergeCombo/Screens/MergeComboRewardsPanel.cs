/*
 * Fills a scrolling list with one row for each milestone and marks each as collected, current or
 * locked. Show rebuilds the rows, lays them out and then moves the list to the row of the current
 * level, at once or over some seconds. A tap on a row that isn't collected goes to Explain, which
 * points the shared hint at it and shakes its padlock. The field explained holds the row that the
 * hint belongs to, and HideHint clears it, whether the time runs out, the list scrolls or the rows
 * are replaced.
 */
using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The rewards of all milestones, the last one on top. In the race they are cups.</summary>
public sealed class MergeComboRewardsPanel : Component
{
    const float Width = 996;
    const float RowWidth = 952;
    const float RowHeight = 132;
    const float SheetFrame = 20;
    const float RewardLength = 112;
    const float HintSeconds = 2.5f;
    const float ShakeSeconds = 0.1f;

    /// <summary>
    /// The turns run one after another, 0.1 s each, so the shake takes 0.6 s. The closing 0 leaves
    /// the padlock upright.
    /// </summary>
    static readonly float[] shakeAngles = [30, -30, 20, -20, 10, 0];

    readonly List<SceneObject> rows = [];

    ScrollView list = null!;
    SpeechBubble hint = null!;
    SceneObject? explained;
    Tween? hintEnd;

    /// <summary>
    /// At comes before Add because BuildLook reads the height set here.
    /// </summary>
    public static MergeComboRewardsPanel Add(SceneObject page, float sheetTop, float bottom) =>
        page.AddChild("Rewards").At((Screen.Width - Width) / 2, sheetTop + SheetFrame, Width, bottom - sheetTop - SheetFrame).Add<MergeComboRewardsPanel>();

    /// <summary>Lists the milestones around the current one.</summary>
    /// <param name="seconds">Runs from the last reward to the current one; 0 jumps there.</param>
    public void Show(float seconds)
    {
        rows.ForEach(static row => row.Destroy());
        rows.Clear();
        // The hint must let go of its row, which was just destroyed.
        HideHint();
        var milestones = MergeComboSettingsProvider.GetSettings().GetRewardSO().MergeComboRewards;
        rows.AddRange(milestones.AsEnumerable().Reverse().Select(milestone => AddRow(milestone, isLast: milestone == milestones[^1])));
        // The new rows need their places before PositionOf can measure one.
        Layout.Now(list.Content);
        // Rows run from the last milestone to the first, so the level counts from the end: level 3
        // of 10 takes rows[^3], the third from the bottom. Past the last milestone, Min stays on
        // the top row. Level and row count must be at least 1, as ^0 lies outside the list.
        var current = list.PositionOf(rows[^Math.Min(MergeComboLevel, rows.Count)]);
        list.PositionY = seconds > 0 ? 1 : current.Y;
        if (seconds > 0)
            list.ScrollTo(current, seconds).With(Ease.InOutQuad).UntilHidden();
    }

    protected override void BuildLook()
    {
        list = Kit.List(Object, Width, Object.Transform.Height, spacing: 16);
        // The hint points at a row's place, which scrolling changes.
        list.Scrolled = HideHint;
        hint = Kit.Tooltip(Object, Texts.Get(MergeComboController.Instance!.MergeComboRaceActive ? "ComboRush_RuleBar" : "ComboRush_RuleReward"), 44);
    }

    SceneObject AddRow(MergeComboReward milestone, bool isLast)
    {
        var row = list.Content.AddChild("Reward");
        row.Transform.Size = new Vector2(RowWidth, RowHeight);
        // At level 3, rewards 1 and 2 are collected, 3 is current and the later ones are locked.
        var (isCollected, isCurrent) = (milestone.Index < MergeComboLevel, milestone.Index == MergeComboLevel);
        Kit.Picture(row, new RowArt(RowWidth, RowHeight, Mine: isCurrent));
        Kit.Badge(row, $"{milestone.Index}", isCollected ? Palette.Green : isCurrent ? Palette.Orange : ComboColors.Storm, height: 64).CentredAt(74, RowHeight / 2);
        Kit.Picture(row, milestone.ToArt(RewardLength)).CentredAt(RowWidth / 2 - 82, RowHeight / 2);
        Kit.Number(row, milestone.ToReward().AmountText, 52, Palette.Ink).Aligned(TextAlign.Left).At(RowWidth / 2, RowHeight / 2, 240);
        if (isLast)
            Kit.Picture(row, new IconArt(Icon.Crown, 80)).CentredAt(190, RowHeight / 2 - 4);

        var mark = Kit.Picture(row, isCollected ? new DoneArt(72) : new IconArt(Icon.Lock, 64)).CentredAt(RowWidth - 80, RowHeight / 2);
        // The current row shows neither tick nor padlock, yet it can still be tapped for the hint.
        mark.Object.SetActive(!isCurrent);
        if (!isCollected)
        {
            row.Add<TouchArea>();
            row.Add<Button>().Clicked = () => Explain(row, mark);
        }

        return row;
    }

    /// <summary>Tells what a reward waits for.</summary>
    void Explain(SceneObject row, Picture padlock)
    {
        // Another tap on the same row neither restarts the shake nor prolongs the hint.
        if (explained == row)
            return;

        explained = row;
        hint.PointAt(row);
        // A timer left from an earlier row would cut this hint short: with taps at 0 s and 2 s, it
        // would vanish at 2.5 s instead of 4.5 s.
        hintEnd?.Kill();
        hintEnd = Tweens.Later(this, HintSeconds, HideHint).UntilHidden();
        var shake = new TweenRow(padlock);
        foreach (var angle in shakeAngles)
            shake.Append(padlock.TurnTo(new Vector3(0, 0, angle), ShakeSeconds));
    }

    void HideHint()
    {
        explained = null;
        hint.Hide();
    }
}
