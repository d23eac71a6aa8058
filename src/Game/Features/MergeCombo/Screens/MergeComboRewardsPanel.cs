using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Without the race: the rewards of all milestones, the last one on top.</summary>
public sealed class MergeComboRewardsPanel : Component
{
    const float Width = 996;
    const float RowWidth = 952;
    const float RowHeight = 132;
    const float SheetFrame = 20;
    const float RewardLength = 96;

    readonly List<SceneObject> rows = [];

    ScrollView list = null!;

    public static MergeComboRewardsPanel Add(SceneObject page, float sheetTop, float bottom) =>
        page.AddChild("Rewards").At((Screen.Width - Width) / 2, sheetTop + SheetFrame, Width, bottom - sheetTop - SheetFrame).Add<MergeComboRewardsPanel>();

    /// <summary>Lists the milestones around the current one.</summary>
    /// <param name="seconds">Runs from the last reward to the current one; 0 jumps there.</param>
    public void Show(float seconds)
    {
        rows.ForEach(static row => row.Destroy());
        rows.Clear();
        var milestones = MergeComboSettingsProvider.GetSettings().GetRewardSO().MergeComboRewards;
        rows.AddRange(milestones.AsEnumerable().Reverse().Select(milestone => AddRow(milestone, isLast: milestone == milestones[^1])));
        Layout.Now(list.Content);
        var current = list.PositionOf(rows[^Math.Min(MergeComboLevel, rows.Count)]);
        list.PositionY = seconds > 0 ? 1 : current.Y;
        if (seconds > 0)
            list.ScrollTo(current, seconds).With(Ease.InOutQuad).UntilHidden();
    }

    protected override void BuildLook() => list = Kit.List(Object, Width, Object.Transform.Height, spacing: 16);

    SceneObject AddRow(MergeComboReward milestone, bool isLast)
    {
        var row = list.Content.AddChild("Reward");
        row.Transform.Size = new Vector2(RowWidth, RowHeight);
        var (isCollected, isCurrent) = (milestone.Index < MergeComboLevel, milestone.Index == MergeComboLevel);
        var reward = milestone.ToReward();
        Kit.Picture(row, new RowArt(RowWidth, RowHeight, Mine: isCurrent));
        Kit.Badge(row, $"{milestone.Index}", isCollected ? Palette.Green : isCurrent ? Palette.Orange : ComboColors.Storm, height: 64).CentredAt(74, RowHeight / 2);
        Kit.Picture(row, reward.Icon.At(RewardLength, SKColors.White)).CentredAt(RowWidth / 2 - 70, RowHeight / 2);
        Kit.Number(row, reward.AmountText, 52, Palette.Ink).Aligned(TextAlign.Left).At(RowWidth / 2, RowHeight / 2, 240);
        if (isLast)
            Kit.Picture(row, new IconArt(Icon.Crown, 80)).CentredAt(190, RowHeight / 2 - 4);

        Kit.Picture(row, isCollected ? new DoneArt(72) : new IconArt(Icon.Lock, 64)).CentredAt(RowWidth - 80, RowHeight / 2).Object.SetActive(!isCurrent);
        return row;
    }
}
