using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The bar of the milestone being filled: points over what it needs.</summary>
public sealed class MergeComboProgressBar : Component
{
    const float FillSeconds = 1;
    const float ShortFillSeconds = 0.5f;
    const float QuickFillSeconds = 0.25f;
    const float FullSeconds = 0.5f;

    /// <summary>More full bars than that aren't all shown.</summary>
    const int MaxShownMilestones = 3;

    float width;
    float height;
    ProgressBar bar = null!;
    Label text = null!;

    static MergeComboRewardsSO Ladder => MergeComboSettingsProvider.GetSettings().GetRewardSO();

    public static MergeComboProgressBar Add(SceneObject parent, float width, float height)
    {
        var holder = parent.AddChild("Progress");
        holder.Transform.Size = new Vector2(width, height);
        return holder.Add<MergeComboProgressBar>(progress => (progress.width, progress.height) = (width, height));
    }

    /// <summary>Shows where a total of points stands, and returns the milestone being filled.</summary>
    public MergeComboReward ShowTotal(int total)
    {
        var (milestone, points) = Ladder.Locate(total);
        Show(points, milestone.MergeComboPoint);
        return milestone;
    }

    /// <summary>Fills up milestone by milestone.</summary>
    /// <param name="from">The total of points before.</param>
    /// <param name="next">Called with each milestone that begins.</param>
    /// <param name="filled">Called for each full one.</param>
    public IEnumerator<Wait> Fill(int from, int to, Action<MergeComboReward> next, Action filled)
    {
        var skipped = Ladder.CountFull(to) - MaxShownMilestones;
        from = Math.Max(from, Ladder.MergeComboRewards.Take(skipped).Sum(static milestone => milestone.MergeComboPoint));
        while (from < to)
        {
            var (milestone, points) = Ladder.Locate(from);
            var room = milestone.MergeComboPoint - points;
            if (room <= 0)
                yield break;

            var added = Math.Min(room, to - from);
            var rest = to - from - added;
            var seconds = rest > 1.5f * milestone.MergeComboPoint ? QuickFillSeconds : rest > 0 ? ShortFillSeconds : FillSeconds;
            AudioEnum.ComboRushProgressionBarFill.Raise(new LiveOpsProgressionBarAudioEventData(seconds, 0, Ease.Linear));
            Tweens.Value(this, points, points + added, seconds, shown => Show(shown, milestone.MergeComboPoint)).UntilHidden();
            yield return seconds;
            from += added;
            if (added < room)
                yield break;

            AudioEnum.LiveOpsMainPageProgressionBarComplete.Raise();
            filled();
            yield return FullSeconds;
            next(ShowTotal(from));
        }
    }

    void Show(float points, int needed)
    {
        bar.Share = points / needed;
        text.Text = $"{Kit.Amount((long)MathF.Round(points))}/{Kit.Amount(needed)}";
    }

    protected override void BuildLook()
    {
        Kit.Picture(Object, new PillArt(height, ComboColors.Night)).At(0, 0, width, height);
        bar = Kit.BackdropBar(Object, width, ComboColors.Amber, height).At(0, 0);
        text = Kit.Number(Object, size: 0.7f * height, on: ComboColors.Night).At(width / 2, 0.48f * height, width - 120);
    }
}
