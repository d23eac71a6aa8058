/*
 * Keeps the highlighted tab and the current sub-page in step. Presses end in OnFooterItemClicked,
 * which changes the sub-page through MainPageController, redraws the row and raises the click
 * event; IndicateState only moves the highlight. Both store their tab in SelectedItem, so the
 * highlight can differ from the sub-page that MainPageController holds. On activation the remote
 * features are applied first, then the opening tab is highlighted, and from then on the badges are
 * polled until the footer is hidden.
 */
using Quenmarsh.Vellacor.Endless.Leaderboard;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The row of tabs at the bottom of the home page. A tab press changes the sub-page.</summary>
public sealed partial class MainPageFooterUIController : Component
{
    const string CalendarOfferActionID = "CalendarOffer";
    const float BadgeRefreshSeconds = 1;

    /// <summary>
    /// Enumerates in the order in which BuildLook adds the tabs; SelectMenuItem relies on that to
    /// know a tab's left neighbour.
    /// </summary>
    readonly OrderedDictionary<MainPageStates, MainPageFooterItem> itemsByState = [];

    public static MainPageFooterUIController? Instance => The<MainPageFooterUIController>();

    /// <summary>
    /// Null until a tab is first highlighted or pressed.
    /// </summary>
    public MainPageFooterItem? SelectedItem { get; private set; }

    /// <summary>
    /// Null, an inactive object and a tab that isn't available for the footer all give false, so
    /// callers needn't check for null first.
    /// </summary>
    public static bool IsSelectableFooterItem([NotNullWhen(true)] MainPageFooterItem? item) => item is { Object.IsActive: true, IsAvailableForFooter: true };

    /// <summary>
    /// Throws if no tab was built for the state; use TryGetValue, as IndicateState does, where that
    /// can happen.
    /// </summary>
    public MainPageFooterItem ItemOf(MainPageStates state) => itemsByState[state];

    public void OnFooterItemClicked(MainPageFooterItem clickedItem)
    {
        if (!IsSelectableFooterItem(clickedItem))
            return;

        if (clickedItem != SelectedItem)
            LeaderboardWeeklyRankPopupController.HideAllVisible(immediate: true);

        var state = clickedItem.State;
        // Leaving for another tab resets the home page's animation before the sub-page changes.
        if (state != MainPageStates.MainMenu)
            MainPageUIController.Instance?.HardResetAnimation();

        // The home tab can be highlighted while another sub-page is current; it must lead back even then.
        var current = MainPageController.Instance?.MainPageState ?? state;
        // A second press on the selected tab ends here. With the home tab highlighted while the
        // shop is current, the press goes on and leads home. Without a MainPageController, current
        // equals the pressed state, so a repeated press is ignored.
        if (clickedItem == SelectedItem && (state != MainPageStates.MainMenu || current == state))
            return;

        // On the first press there is no earlier tab, so the event carries the same state twice.
        var previous = SelectedItem?.State ?? state;
        // Stored before ChangeState, so that listeners to the sub-page event already find the new
        // tab here. The click event comes last, when sub-page and highlight are both up to date.
        SelectedItem = clickedItem;
        MainPageController.Instance?.ChangeState(state);
        SelectMenuItem(clickedItem, animate: true);
        MainPageEventTypes.MainPage_FooterItem_Clicked.Raise(new MainPageFooterClickedEParams(previous, state));
    }

    /// <summary>Presses a tab on behalf of another button. While a forced popup waits, it comes in place of any tab but the home one.</summary>
    public void OnClickFooterItem(MainPageStates state)
    {
        // Tooltips close even if the press is turned down below.
        HideTooltips();
        if (!MainPageFeatureGate.IsStateAvailable(state) || !itemsByState.TryGetValue(state, out var item))
            return;

        var pipeline = MainPageEventPipelineManager.Instance;
        // Going home drops the waiting calendar offer and isn't held up by the pipeline. For other
        // tabs, a false answer from AllowsTap ends the press; without a pipeline the press goes
        // through.
        if (state == MainPageStates.MainMenu)
            pipeline?.RemoveAsyncActionFromQueue(CalendarOfferActionID);
        else if (pipeline?.AllowsTap() == false)
            return;

        item.OnClick();
    }

    public void OnClickHomeButton() => OnFooterItemClicked(ItemOf(MainPageStates.MainMenu));

    public void OnClickShopButton() => OnFooterItemClicked(ItemOf(MainPageStates.Shop));

    public void OnClickCollectionButton() => OnFooterItemClicked(ItemOf(MainPageStates.Trophies));

    public void OnClickCalendarButton() => OnFooterItemClicked(ItemOf(MainPageStates.CalenderLevels));

    public void ForceOpenLeaderboardButton()
    {
        HideTooltips();
        // With the leaderboard switched off its tab can't be selected, so the press leads to the
        // home tab instead.
        OnFooterItemClicked(ItemOf(MainPageFeatureGate.IsLeaderboardCollectionActive ? MainPageStates.Leaderboard : MainPageStates.MainMenu));
    }

    /// <summary>Highlights a tab without changing the sub-page or raising an event.</summary>
    public void IndicateState(MainPageStates state, bool animate)
    {
        // An unavailable state leaves the present highlight as it is.
        if (!MainPageFeatureGate.IsStateAvailable(state) || !itemsByState.TryGetValue(state, out var item))
            return;

        SelectedItem = item;
        SelectMenuItem(item, animate);
    }

    /// <summary>Shows only the tabs whose feature is switched on, and fits them into the footer.</summary>
    public void RefreshRemoteFeatureState()
    {
        // The items go first, because the selection check and the width sum below read which of
        // them are still active.
        foreach (var item in itemsByState.Values)
            item.RefreshRemoteFeatureState();

        // If the selected tab has just been switched off, or none was selected yet, the highlight
        // falls back to home. The sub-page itself isn't changed here.
        if (!IsSelectableFooterItem(SelectedItem))
            SelectedItem = ItemOf(MainPageStates.MainMenu);

        SelectMenuItem(SelectedItem, animate: false);
        AdjustFooterLayout();
    }

    public void HideTooltips()
    {
        foreach (var item in itemsByState.Values)
            item.HideTooltip();
    }

    protected override void WhenActive()
    {
        RefreshRemoteFeatureState();
        // Coming back from a challenge level to the main menu highlights the calendar tab; any
        // other way in highlights home.
        var isBackFromChallenge = GameStateManager.Instance is { } states
            && states.GetPreviousGameState() == GameStates.CHALLENGE_MODE && states.CheckGameState(GameStates.MAIN_MENU);
        IndicateState(isBackFromChallenge ? MainPageStates.CalenderLevels : MainPageStates.MainMenu, animate: false);
        this.Listen(EventTypes.SHOP_CLOSE_BUTTON_CLICKED, OnClickHomeButton);
        this.Listen(EventTypes.SHOP_OFFERED, () => IndicateState(MainPageStates.Shop, animate: true));
        Tweens.Every(this, BadgeRefreshSeconds, RefreshBadges).UntilHidden();
    }

    void RefreshBadges()
    {
        foreach (var item in itemsByState.Values)
            item.RefreshNotificationState();
    }

    void SelectMenuItem(MainPageFooterItem selected, bool animate)
    {
        var left = default(MainPageFooterItem);
        foreach (var item in itemsByState.Values.Where(static item => item.Object.ActiveSelf))
        {
            item.SetSelected(item == selected, animate);
            // A separator stands between two neighbours of which neither is selected. With five
            // tabs and the third selected, the second and the fifth show one: the first has no
            // left neighbour, the third is selected, and the fourth stands right of it.
            item.ShowSeparator(left is not null && left != selected && item != selected);
            left = item;
        }
    }

    /// <summary>Scales all tabs alike so that together they fill the footer.</summary>
    void AdjustFooterLayout()
    {
        var items = itemsByState.Values.Where(static item => item.Object.ActiveSelf).ToList();
        // A row 1000 wide with tabs whose base widths add up to 1250 gives a scale of 0.8 for
        // each. Hidden tabs don't count, so the others grow into their room.
        var scale = row.Transform.Width / items.Sum(static item => item.GetCurrentBaseWidth());
        items.ForEach(item => item.UpdateLayoutScale(scale));
    }
}
