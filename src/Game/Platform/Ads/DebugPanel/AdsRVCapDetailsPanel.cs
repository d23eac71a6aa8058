/*
 * Holds the panel's state, which is the active tab, and keeps its look in step with the game.
 * SetActiveTab stores the index, updates the tabs and control blocks, then refreshes the texts.
 * While the panel is active, game, purchase and RVCap events trigger the same refresh, and a loop
 * repeats it every quarter of a second for values that change without an event.
 */
using Quenmarsh.Vellacor.Endless.RVCap;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Shows developers the live state of the ads on seven tabs, and lets them steer the ad set decision.</summary>
public sealed partial class AdsRVCapDetailsPanel : Component, IBackPressed
{
    public const int CampaignTabIndex = 6;
    public const int AdvancedTabIndex = 7;

    /// <summary>
    /// Its empty label stays in tabLabels so that the later tabs keep their indices.
    /// </summary>
    const int RetiredTabIndex = 4;
    const float RefreshIntervalSeconds = 0.25f;

    static readonly string[] tabLabels =
        ["Interstitial Thresholds", "Interstitial Runtime", "Restart + Calendar", "Banner", "", "RVCap Runtime", "Campaign", "Advanced"];

    public static AdsRVCapDetailsPanel? Instance => The<AdsRVCapDetailsPanel>();

    public int ActiveTabIndex { get; private set; }

    /// <summary>The active tab's rich text.</summary>
    public string Text => sectionText.Text.ToString();

    public void Open(int tabIndex = 0)
    {
        Object.SetAsLastSibling();
        Object.SetActive(true);
        SetActiveTab(tabIndex);
    }

    public void ClosePanel() => Object.SetActive(false);

    public bool BackPressed()
    {
        ClosePanel();
        return true;
    }

    public void SetActiveTab(int index)
    {
        // Out-of-range indices go to the nearest end: -3 opens 0 and 9 opens 7. The retired 4
        // moves on to 5, which exists because the retired tab is not the last.
        index = Math.Clamp(index, 0, tabLabels.Length - 1);
        ActiveTabIndex = index == RetiredTabIndex ? index + 1 : index;
        ShowActiveTab();
        RefreshStatesFromRuntime();
    }

    public void RefreshStatesFromRuntime()
    {
        sectionText.Text = AdsDebugTabs.Describe(ActiveTabIndex, tabLabels[ActiveTabIndex]);
        foreach (var (label, text) in changingLabels)
            label.Text = text();
    }

    protected override void WhenActive()
    {
        ShowActiveTab();
        this.Listen([EventTypes.LEVEL_UP, EventTypes.RESTART, EventTypes.GAME_STATE_CHANGED], RefreshStatesFromRuntime);
        this.Listen([IAPResultType.PURCHASE_SUCCEED, IAPResultType.RESTORED_ON_IOS], RefreshStatesFromRuntime);
        this.Listen(Enum.GetValues<RVCapEventTypes>(), RefreshStatesFromRuntime);
        StartSequence(RefreshLoop());
    }

    IEnumerator<Wait> RefreshLoop()
    {
        while (true)
        {
            RefreshStatesFromRuntime();
            // Unscaled time keeps the values fresh even while game time stands still.
            yield return Wait.Unscaled(RefreshIntervalSeconds);
        }
    }
}
