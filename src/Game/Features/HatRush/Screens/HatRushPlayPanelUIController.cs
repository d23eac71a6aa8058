/*
 * Shows the running race and refills its texts, track and standings at each opening, so nothing is
 * carried over from the last visit. Opening hides the main UI once the page has been painted, and
 * closing brings it back. In between, RefreshStandings updates the rows in place.
 */
using Quenmarsh.Tooltip;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The page of a running race: time left, multiplier and standings.</summary>
public sealed partial class HatRushPlayPanelUIController : HatRushPage, IBackPressed
{
    /// <summary>Above this rank, the list leaves room at its end for the pinned row.</summary>
    const int FirstRankWithoutInset = 45;
    const float PinnedRowInset = 200;

    public static HatRushPlayPanelUIController? Instance => The<HatRushPlayPanelUIController>();

    public void OnClickInfoButton()
    {
        TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
        HatRushInfoPanelUIController.Instance?.Queue(GameStates.MAIN_MENU);
    }

    public void RefreshStandings()
    {
        // A closed page needs no update, since OnOpened fills the rows again.
        if (Object.IsActive)
            standings.UpdateRacerData();
    }

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    protected override void OnOpened()
    {
        Screen.ShowWhenPainted(Object, static () => UIManager.Instance?.HideUiForLiveOps());
        base.OnOpened();
        nextWin.Text = Texts.Get("HatRush_WinInARowFormat", Race.GetNextWinHats());
        track.Animate(Race.GetMultiplierIndex());
        // Rank 44 gets 200 of extra room, rank 45 none. Set before the rows are filled, because
        // that call also scrolls to the player.
        standings.BottomInset = Race.GetPlayerRankValue() < FirstRankWithoutInset ? PinnedRowInset : 0;
        standings.SetGamerDatasToUI();
        EventTypesHatRush.HatRushPlayPanelOpened.Raise();
    }

    protected override void OnClosed()
    {
        UIManager.Instance?.ShowUiAfterLiveOps();
        base.OnClosed();
        EventTypesHatRush.HatRushPlayPanelClosed.Raise();
    }
}
