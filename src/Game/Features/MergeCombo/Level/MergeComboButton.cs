using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The small form of the combo rush in a level, for a configuration that switches the large lightning off: after each combo the milestone
/// opens beside the counter for a moment and fills up. A full one shows whom its cup will overtake.
/// </summary>
public sealed class MergeComboButton : Component
{
    const float Width = 460;
    const float Height = 84;
    const float ItemSeconds = 1;
    const float OpenSeconds = 0.5f;
    const float StaySeconds = 1.5f;

    /// <summary>As long as the race shows.</summary>
    const float RaceSeconds = 3;

    SceneObject panel = null!;
    MergeComboProgressBar progress = null!;
    Picture reward = null!;
    MergeComboRacePanelOnBar racePanel = null!;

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

        // Its upper edge lies behind the bar.
        var below = Object.AddChild("Below").At(0, 256, 700, 520);
        below.SetAsFirstSibling();
        racePanel = below.AddChild("Race").Add<MergeComboRacePanelOnBar>();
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
        yield return ShowRace(CupsAt(from), CupsAt(to)) ? RaceSeconds : StaySeconds;
        yield return panel.ScaleTo(0, OpenSeconds).With(Ease.InBack);
        panel.SetActive(false);
    }

    /// <summary>The cups that the player gets by winning this level with so many points.</summary>
    static int CupsAt(int points) =>
        Math.Max(0, MergeComboSettingsProvider.GetSettings().GetRewardSO().CountFull(points) - MergeComboRaceController.Instance!.PlayerScore);

    /// <returns>False if no cup was added.</returns>
    bool ShowRace(int cupsBefore, int cups)
    {
        if (!MergeComboController.Instance!.MergeComboRaceActive || cups <= cupsBefore)
            return false;

        var standings = ComboStandings.WithCups(cups);
        racePanel.SetParameters(new(PlaceOf(ComboStandings.WithCups(cupsBefore)), PlaceOf(standings)), standings);
        return true;

        static int PlaceOf(List<Standing> standings) => standings.FindIndex(static racer => racer.IsPlayer);
    }

    void ShowReward(MergeComboReward milestone) => reward.Art = milestone.ToArt(104);
}
