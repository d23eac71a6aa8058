using Quenmarsh.Tooltip;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The result of the race: the player's place, its prize and the final standings. Its button pays the prize and closes the event.</summary>
public sealed partial class MergeComboRaceCompleteCanvas : QueuedPanel, IBackPressed
{
    public static MergeComboRaceCompleteCanvas? Instance => The<MergeComboRaceCompleteCanvas>();

    public override bool IsFullScreen => true;

    /// <summary>If the prize can't be paid now, the page closes and comes back on the next visit home.</summary>
    public void ContinueButtonClicked()
    {
        ChangeActivation(false);
        MergeComboRewardController.Instance!.TryCloseResult();
    }

    public bool BackPressed()
    {
        ContinueButtonClicked();
        return true;
    }

    protected override void OnOpened()
    {
        Screen.ShowWhenPainted(Object, static () => UIManager.Instance?.HideUiForLiveOps());
        base.OnOpened();
        var place = MergeComboRaceController.Instance!.PlayerNumber + 1;
        ShowResult(place, MergeComboStateController.Instance!.State == MergeComboStates.REWARDSREMAINING ? MergeComboSettingsProvider.RewardsOf(place) : []);
        standings.Show(ComboStandings.All);
        standings.FocusPlayer(0);
    }

    protected override void OnClosed()
    {
        TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
        UIManager.Instance?.ShowUiAfterLiveOps();
        base.OnClosed();
    }
}
