using Quenmarsh.Tooltip;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The page of the running event: the milestone being filled, the multiplier, and the race or the rewards to come.</summary>
public sealed partial class MergeComboRewardsCanvas : QueuedPanel, IBackPressed
{
    const int PanelPriority = 4;
    public const int CupsTab = 0;

    const int RaceTab = 1;
    const float FirstFocusSeconds = 3;

    public static MergeComboRewardsCanvas? Instance => The<MergeComboRewardsCanvas>();

    public override bool IsFullScreen => true;

    static bool HasRace => MergeComboController.Instance!.MergeComboRaceActive;

    static bool HasTabs => HasRace && MergeComboController.Instance!.MergeComboAchievementActive;

    public void OnMergeComboRewardsPanelOpen() => UIShowController.Instance?.AddOffer(this, PanelPriority, showNow: false);

    public void OnInfoButtonClicked()
    {
        TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
        EventTypesMergeCombo.MergeComboInfoPanelOpened.Raise(true);
    }

    public override void OnClickCloseButton() => EventTypesMergeCombo.MergeComboRewardsPanelClose.Raise();

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    /// <param name="seconds">Runs to the player's place in the list; 0 jumps there.</param>
    public void SelectTab(int tab, float seconds = 0)
    {
        tabs?.Selected = tab;
        standings?.Object.SetActive(tab == RaceTab);
        milestones?.Object.SetActive(tab == CupsTab);
        if (tab == RaceTab)
            standings!.FocusPlayer(seconds);
        else
            milestones!.Show(seconds);
    }

    protected override void OnOpened()
    {
        this.Listen(EventTypesMergeCombo.MergeComboRewardsPanelClose, () => ChangeActivation(false));
        this.Listen(EventTypesMergeCombo.MergeComboTimeOver, () => ChangeActivation(false));
        this.Listen(EventTypesMergeCombo.MergeComboTimerOverWhenOffline, () => ChangeActivation(false));
        Screen.ShowWhenPainted(Object, static () => UIManager.Instance?.HideUiForLiveOps());
        base.OnOpened();
        Refresh();
    }

    protected override void OnClosed()
    {
        TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
        UIManager.Instance?.ShowUiAfterLiveOps();
        base.OnClosed();
    }

    void Refresh()
    {
        var isFirst = MergeComboBarClickTutorialCompleted == 0;
        MergeComboBarClickTutorialCompleted = 1;
        MergeComboRaceController.Instance!.UpdateRivalRacers();
        nextReward.Art = progress.ShowTotal(MergeComboPointsInMenuBar).ToArt(RewardLength);
        track.ShowCurrent();
        if (HasTabs != (tabs is not null))
            AddLists();

        standings?.Show(ComboStandings.All);
        SelectTab(HasRace ? RaceTab : CupsTab, isFirst ? FirstFocusSeconds : 0);
    }
}
