using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The small form of the combo rush in a level, for a configuration that switches the large lightning off: after each combo the milestone
/// opens beside the counter for a moment and fills up.
/// </summary>
public sealed class MergeComboButton : Component
{
    const float Width = 460;
    const float Height = 84;
    const float ItemSeconds = 1;
    const float OpenSeconds = 0.5f;
    const float StaySeconds = 1.5f;

    SceneObject panel = null!;
    MergeComboProgressBar progress = null!;
    Picture reward = null!;

    /// <summary>Opens the bar and fills it by the points earned last.</summary>
    public void OpenBar(int points)
    {
        this.StopSequences();
        StartSequence(Show(MergeComboTotalPointsInMenu - points, MergeComboTotalPointsInMenu));
    }

    protected override void BuildLook()
    {
        panel = Object.AddChild("Milestone").At(24, 256, Width, Height);
        Kit.Picture(panel, new EventBoardArt(Width, Height, ComboColors.BoardTop, ComboColors.BoardFoot, Height / 2)).At(0, 0);
        progress = MergeComboProgressBar.Add(panel, 330, 48).At(34, 18);
        reward = Kit.Picture(panel, new ComboCupArt(104)).CentredAt(Width - 50, 38);
        panel.SetActive(false);
    }

    protected override void WhenActive() => this.Listen<MergeComboPointsParameters>(EventTypesMergeCombo.MergeComboCollectPoints, OnCollected);

    protected override void WhenInactive() => panel.SetActive(false);

    void OnCollected(MergeComboPointsParameters combo)
    {
        if (!MergeComboController.Setup.BarEnabled)
            Tweens.Later(this, ItemSeconds, () => OpenBar(combo.Point)).UntilHidden();
    }

    IEnumerator<Wait> Show(int from, int to)
    {
        MergeComboLightningsCanvas.Instance?.Land();
        panel.SetActive(true);
        panel.Transform.Scale = Vector3.Zero;
        ShowReward(progress.ShowTotal(from));
        yield return panel.ScaleTo(1, OpenSeconds).With(Ease.OutBack);
        yield return StartSequence(progress.Fill(from, to, ShowReward, () => reward.Beat(1.25f)));
        yield return StaySeconds;
        yield return panel.ScaleTo(0, OpenSeconds).With(Ease.InBack);
        panel.SetActive(false);
    }

    void ShowReward(MergeComboReward milestone) => reward.Art = milestone.ToArt(104);
}
