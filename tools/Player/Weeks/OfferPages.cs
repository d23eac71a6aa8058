namespace Player;

/// <summary>The pages that offer something or introduce an event, rather than showing a result or a reward.</summary>
static class OfferPages
{
    static readonly string[] names =
    [
        "NewRaceStartPopup", "IslandRaceStartPopup", "SpaceRaceStartPopup", "BigRaceStartPopup", "LavaQuestCanvasOffer", "AncientAdventureCanvasOffer",
        "SeasonPassOfferCanvas", "SeasonPassBuyCanvas", "CollectionOfferCanvas", "CollectionTutorialCanvas", "WinStreakOfferCanvas",
        "HatRushStartPanelUIController", "MergeComboStartCanvas", "MergeComboOfferCanvas", "DrillOfferMainPopupController", "RollingOfferPanel",
        "HotDeal1Pack1UI", "HotDeal1Pack2UI", "HotDeal1Pack3UI", "PiggyBankPanelUIController", "SpinUI", "DailyBonusUIController", "UserProfileCreateNamePopup",
    ];

    public static bool Contains(string page) => names.Contains(page);
}
