/*
 * Lists the states of the combo rush that the gallery can show, each as a prepared save and an
 * action that opens the view. Most go through Running, which begins a cycle and sets the streak,
 * the points and the cups or level; the action then changes only what its own view needs. These
 * steps write to the shared save and controllers, so their order matters.
 */
using Quenmarsh.MergeCombo;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The combo rush in the gallery.</summary>
public sealed class MergeComboExhibits : IExhibits
{
    const int Points = 620;

    /// <summary>Fills several milestones.</summary>
    const int FullBars = 12_000;

    static PreparedSave Save => new(38, "Saturday 12:00");

    /// <summary>
    /// The default setup with the race switched off, served in place of the usual one. Running then
    /// turns filled milestones into a level instead of race points.
    /// </summary>
    static PreparedSave WithoutRace
    {
        get
        {
            var setup = MergeComboRemoteSetup.CreateDefault();
            setup.RaceActive = false;
            return Save.Serve("MergeComboSetup", setup);
        }
    }

    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("combo-offer", Save, static () => UIShowController.Instance!.AddOffer(MergeComboOfferCanvas.Instance!, 4, showNow: true)),
        Exhibit.InGame("combo-rules", Save, static () => MergeComboOfferCanvas.ShowRules()),
        Running("combo-tutorial", Save, static () =>
        {
            // Undoes the 1 that Running sets, so that the tutorial counts as not yet done.
            MergeComboSaveLoadController.MergeComboBarClickTutorialCompleted = 0;
            The<MergeComboTutorialOnHomepage>()!.Object.SetActive(true);
        }),
        Running("combo-rush", Save, OpenPage),
        Running("combo-rush-rewards", WithoutRace, OpenPage),
        Running("combo-rush-cups", Save, static () =>
        {
            // Set before the page opens; the tab is chosen only afterwards, on the opened page.
            MergeComboController.Instance!.MergeComboAchievementActive = true;
            OpenPage();
            MergeComboRewardsCanvas.Instance!.SelectTab(MergeComboRewardsCanvas.CupsTab);
        }, points: FullBars),
        Running("combo-home", Save, MergeComboTestTools.AddPoints),
        Running("combo-home-multiplier", Save, static () =>
        {
            MergeComboSaveLoadController.MergeComboHomePageLastUpdateLevel = 0;
            MergeComboProgress.Instance!.CollectWon();
        }),
        Running("combo-level-multiplier", Save with { InLevel = true }, static () =>
        {
            // Takes the first strip even if it is hidden. It is switched off before Initialize,
            // and 1 and 2 match the streak before and after that Running sets.
            var strip = MergeComboLightningsCanvas.Instance!.Object.AllInChildren<MergeComboMultiplierPanelOnBar>(hidden: true)[0];
            strip.Object.SetActive(false);
            strip.Initialize(1, 2);
        }),
        Running("combo-reward", WithoutRace, MergeComboTestTools.AddPoints),
        Running("combo-won", Save, static () =>
        {
            // Puts the player 40 further ahead before time runs out. The lost race ends by the
            // same call, but starts from 0 points and gets no such lead.
            MergeComboRaceController.Instance!.AddPointsToPlayer(40);
            MergeComboTimeController.Instance!.TimeOver();
        }),
        Running("combo-prize", Save, static () =>
        {
            MergeComboRaceController.Instance!.AddPointsToPlayer(40);
            EventTypesMergeCombo.OnMergeComboRaceRewardGainImmediately.Raise();
        }),
        Running("combo-bar", Save with { InLevel = true }, static () => The<MergeComboButton>()!.OpenBar(Points)),
        Running("combo-bar-race", Save with { InLevel = true }, static () =>
        {
            // Raises the total but not the points in the bar, so the two differ by the amount that
            // OpenBar is given.
            MergeComboSaveLoadController.MergeComboTotalPointsInMenu += FullBars;
            The<MergeComboButton>()!.OpenBar(FullBars);
        }),
        Running("combo-lost", Save, static () => MergeComboTimeController.Instance!.TimeOver(), points: 0),
        Running("combo-strip", Save with { InLevel = true }, static () => GameHackController.Instance!.OnClickLevelCompleteButton()),
        Running("combo-warning", Save with { InLevel = true }, static () => RestartUIController.Instance!.Ask(RestartLocation.MainScreen)),
        Running("combo-stuck", Save with { InLevel = true }, static () =>
        {
            // The total becomes 620 + 85 = 705 while the points in the bar stay at 620.
            MergeComboSaveLoadController.MergeComboTotalPointsInMenu += 85;
            NoMoreMovesPanel.Instance!.ChangeActivation(true);
        }),
        Running("combo-level", Save with { InLevel = true }, static () => EventTypesMergeCombo.MergeComboMerged.Raise(
            new MergeComboMergeParameters([.. TableManager.CurrentSlots!.SlotSystems.Take(4).Where(static slot => slot.SlotType == SlotType.SlotOpened)]))),
    ];

    static void OpenPage() => EventTypesMergeCombo.MergeComboRewardsPanelOpen.Raise();

    /// <summary>On Saturday, after two wins in a row.</summary>
    static Exhibit Running(string name, PreparedSave save, Action open, int points = Points) => Exhibit.InGame(name, save, open, prepare: () =>
    {
        // The cycle begins first, and the values below are written into it. The event follows the
        // streak, so listeners read the new counts.
        MergeComboOfferController.Instance!.BeginCycle();
        MergeComboSaveLoadController.MergeComboBarClickTutorialCompleted = 1;
        MergeComboSaveLoadController.MergeComboStreakCount = 2;
        MergeComboSaveLoadController.MergeComboStreakCountBefore = 1;
        EventTypesMergeCombo.MergeComboStateChanged.Raise();
        // Without points there are no cups or level to set either; the lost race relies on this.
        if (points == 0)
            return;

        // The number of milestones that the points fill. In a race it is added to the player's
        // score; otherwise it sets the level, which is one higher: 2 full milestones give level 3.
        var cups = MergeComboSettingsProvider.GetSettings().GetRewardSO().CountFull(points);
        (MergeComboSaveLoadController.MergeComboTotalPointsInMenu, MergeComboSaveLoadController.MergeComboPointsInMenuBar) = (points, points);
        if (MergeComboController.Instance!.MergeComboRaceActive)
            MergeComboRaceController.Instance!.AddPointsToPlayer(cups);
        else
            MergeComboSaveLoadController.MergeComboLevel = cups + 1;
    });
}
