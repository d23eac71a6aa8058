/*
 * Numbers the popups so that the lowest value is shown first; values may repeat and may be
 * negative. UIShowController takes such a number in AddOffer, keeps it in the entry and looks for
 * the smallest when it picks the next popup. It compares them only within one group: an entry
 * without allowed states goes before one that names its states, even with 99 against -1. On equal
 * numbers the entry queued earlier wins, and adding a queued panel again doesn't change its
 * number.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Who comes first when several popups want to be seen: the lowest number. The popup queue, the home page and the end of a level
/// all order by these.
/// </summary>
public static class OfferPriorities
{
    public const int PlayButtonAnimation = 0;
    public const int ButtonClickPriority = 0;
    public const int NoAdsOfferPriority = 0;
    /// <summary>
    /// The largest int, so nothing can be ordered behind it; against UserProfileShowPriority, which
    /// is equal, the order of queueing decides.
    /// </summary>
    public const int LoginRewardInitialSessionPriority = int.MaxValue;
    public const int StarterBundleOfferPriority = 1;
    public const int MoneyTransitionPriority = 10;
    public const int IAPPurchaseCompleted = 10;
    public const int OfferPriority = 99;
    public const int SessionStartOfferPipelinePriority = 99;
    public const int LiveOpsTransitionsPriority = 20;
    /// <summary>
    /// One step behind the transitions at 20 and still ahead of the completions at 30.
    /// </summary>
    public const int LoginRewardCheckpointPriority = 21;
    public const int LiveOpsCompletePriority = 30;
    public const int DailyRewardPriority = 0;
    public const int LavaQuestButtonClickOfferPriority = 0;
    public const int LavaQuestOfferPriority = 99;
    /// <summary>
    /// Below 0, so within one group it comes even before popups that a button click asks for.
    /// </summary>
    public const int LavaQuestLevelUpShowPriority = -1;
    public const int LavaQuestLevelFailShowPriority = -1;
    public const int ComboRushOfferPriority = 99;
    public const int ComboRushButtonClickOfferPriority = 0;
    public const int ComboRushCompleteShowPriority = 30;
    public const int ComboRushComboTransitionPriority = -1;
    public const int ComboRushMultiplierTransitionPriority = 20;
    public const int HotDealClickOfferPriority = 0;
    /// <summary>
    /// Behind the offers at 99 and 100, but one step ahead of ShopShowOfferPriority at 900.
    /// </summary>
    public const int HotDealOfferPriority = 899;
    public const int HatRushOfferPriority = 99;
    public const int HatRushHatTransitionPriority = 20;
    public const int HatRushCompleteShowPriority = 30;
    public const int HatRushCompleteOnStartShowPriority = 30;
    public const int CalendarButtonClickOfferPriority = 0;
    public const int CalendarOfferPriority = 1099;
    public const int DailyBonusButtonClickOfferPriority = 0;
    public const int NoAdsButtonClickOfferPriority = 0;
    public const int ShopShowOfferPriority = 900;
    public const int PiggyBankButtonClickOfferPriority = 0;
    public const int PiggyBankPigyTransitionPriority = 20;
    public const int PiggyBankPigyTransitionOnLevelCompletePriority = 0;
    public const int SpinButtonClickOfferPriority = 0;
    public const int SpinOfferPriority = 99;
    public const int RollingOfferPriority = 99;
    public const int RollingOfferButtonClickOfferPriority = 0;
    public const int DrillOfferPriority = 99;
    /// <summary>
    /// Falls between the 10 of MoneyTransitionPriority and the transitions at 20.
    /// </summary>
    public const int DrillOfferButtonClickPipelinePriority = 11;
    public const int DrillOfferButtonClickOfferPriority = 0;
    public const int DrillOfferLastChancePriority = 100;
    /// <summary>
    /// Works out to 2147482647: behind CollectionPackOpeningPriority at 1100, yet ahead of what
    /// stands at int.MaxValue.
    /// </summary>
    public const int DrillOfferCompleteShowPriority = int.MaxValue - 1000;
    public const int UserProfileShowPriority = int.MaxValue;
    public const int WinstreakOfferPriority = 99;
    public const int WinstreakCompletePriority = 30;
    public const int WinstreakButtonClickOfferPriority = 0;
    public const int WinstreakTransitionPriority = 20;
    public const int LeaderboardWeeklyUnlockTutorialPriority = 30;
    public const int LeaderboardWeeklyRankPopupPriority = 0;
    public const int RaceOfferPriority = 99;
    public const int RaceCompleteOnStartPriority = 30;
    public const int RaceCompletePriority = 30;
    public const int RaceStartPopupPriority = 99;
    public const int RaceMiniBarShowOnLevelUpPriority = 20;
    public const int MissionCenterOfferPriority = 99;
    public const int SeasonPassKeyTransitionPriority = 20;
    public const int SeasonPassOfferPriority = 99;
    public const int SeasonPassCompletePriority = 30;
    public const int SettingsPanelClickHomePagePriority = 0;
    public const int CollectionOfferPriority = 99;
    /// <summary>
    /// One step behind CalendarOfferPriority at 1099.
    /// </summary>
    public const int CollectionPackOpeningPriority = 1100;
    public const int CollectionSetCompletionPriority = 100;
    public const int CollectionSeasonCompletionPriority = 100;
    public const int CollectionSeasonTransitionPriority = 100;
    public const int AncientAdventureOfferPriority = 99;
    public const int AncientAdventureLevelCompletePriority = -1;
    public const int AncientAdventureLevelFailPriority = -1;
    public const int AncientAdventureButtonClickPriority = 0;
    public const int AncientAdventureStageTransitionPriority = 20;
    /// <summary>
    /// Must stay below the number of the next constant, so that the pre-panel comes up before the
    /// panel itself.
    /// </summary>
    public const int LevelComplete_CheckPointPrePanel_Show = 0;
    public const int LevelComplete_CheckPointPanel_Show = 1;
}
